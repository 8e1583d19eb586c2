using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The board of a weekly league or of the peak league. Its places are counted here, from the scores.</summary>
public sealed class LeagueModel(string id) : LeaderboardModel<LeagueEntry>(id)
{
    /// <summary>Places up to this one go up; -1 when nobody does.</summary>
    public int PromotedLowestRank { get; private set; } = -1;

    /// <summary>Places from this one on go down; -1 when nobody does.</summary>
    public int DemotedHighestRank { get; private set; } = -1;

    /// <summary>Answers whether the answer was for this board. If not, nothing changes.</summary>
    public bool Update(LeagueResponse response)
    {
        if (response.id.Length == 0 || response.id != id)
            return false;
        Take(response.limit, response.configName, response.players, response.myIndex, response.prizeTiers);
        (PromotedLowestRank, DemotedHighestRank) = (response.promotedLowestRank, response.demotedHighestRank);
        Rank();
        return true;
    }

    /// <summary>A won level counts at once; the server's next answer takes its place.</summary>
    public bool IncreseMyScore(int extraScore)
    {
        if (MyEntry is not { } own)
            return false;
        own.score += extraScore;
        Rank();
        return true;
    }

    /// <summary>Equal scores share the better place.</summary>
    private void Rank()
    {
        Log.Info($"LeagueData::Update - updating leaderboard \"{id}\" data");
        m_entries.Sort();
        for (int i = 0; i < m_entries.Count; i++)
            m_entries[i].rank = i > 0 && m_entries[i].score == m_entries[i - 1].score ? m_entries[i - 1].rank : i + 1;
        EventManager.SendSimpleEvent(Events.LeagueUpdated);
    }
}
