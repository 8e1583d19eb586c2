namespace Plumora.Game.Player;

public sealed partial class GameData
{
    public List<LeagueData> m_leagues = [];
    public List<LeaguePrizeData> m_leagueRanks = [];

    public LeagueData GetLeagueData(int league) => m_leagues[league];

    public int GetLeaguesCount() => m_leagues.Count;

    public LeaguePrizeData GetLeagueRankData(int leagueRank) => Rank(m_leagueRanks, leagueRank);
}

public sealed class LeagueData
{
    public string id = "";
    public string title = "";
    public string icon = "";
    public string iconSmall = "";
}

public sealed class LeaguePrizeData
{
    public int id;
    public string icon = "";
}
