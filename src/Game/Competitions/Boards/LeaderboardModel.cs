using srv;

namespace Plumora.Game.Competitions;

/// <summary>What the game knows of one leaderboard. Until the server has answered for the first time it has no rows.</summary>
public abstract class LeaderboardModel<TRow>(string id) where TRow : LeaderboardRow, new()
{
    protected List<TRow> m_entries = [];

    private List<LeaguePrizeEntry> m_prizeEntries = [];

    public string id { get; } = id;

    /// <summary>How many places there are; some may still be free.</summary>
    public int limit { get; set; }

    public string configName { get; set; } = "";

    public bool IsUpdated { get; private set; }

    public List<TRow> players
    {
        get => m_entries;
        set => m_entries = value;
    }

    public List<LeaguePrizeEntry> prizeTiers
    {
        get => m_prizeEntries;
        set => m_prizeEntries = value;
    }

    public TRow? MyEntry => IsUpdated ? m_entries.Find(static row => row.isMyEntry) : null;

    public int myIndex => MyEntry?.Index ?? 0;

    public int MyRank => MyEntry?.rank ?? 0;

    public int MyScore => MyEntry?.score ?? 0;

    public int EntryCount => IsUpdated ? m_entries.Count : 0;

    public int PrizeEntryCount => IsUpdated ? m_prizeEntries.Count : 0;

    /// <summary>The server hasn't counted the player's first points yet, so the board is asked for again.</summary>
    public bool IsWaitingForFirstPoints =>
        m_entries is [{ score: 0 }] || m_entries.Take(limit).Any(static row => row.isMyEntry && row.score == 0);

    public TRow? GetEntry(int position) => position >= 0 && position < EntryCount ? m_entries[position] : null;

    public LeaguePrizeEntry? GetPrizeEntry(int position) => position >= 0 && position < PrizeEntryCount ? m_prizeEntries[position] : null;

    /// <summary>-1 on a board without prizes.</summary>
    public int FindTier(int place) => LeaguePrizeEntry.FindTier(place, m_prizeEntries, static tier => tier.rank);

    protected void Take(int limit, string configName, LeaderboardEntry[] players, int myIndex, LeaderboardPrizeEntry[] prizeTiers)
    {
        (this.limit, this.configName) = (limit, configName);
        m_entries = [.. players.Select((told, index) => LeaderboardRow.Read<TRow>(told, index, index == myIndex))];
        m_prizeEntries = [.. prizeTiers.Select(LeaguePrizeEntry.Read)];
        m_entries.ForEach(static row => row.Introduce());
        IsUpdated = true;
    }
}
