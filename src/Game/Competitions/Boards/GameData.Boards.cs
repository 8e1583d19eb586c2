namespace Plumora.Game.Player;

public sealed partial class GameData
{
    /// <summary>The chests beside the first places, on the boards of several events.</summary>
    public List<SSLeaguePrizeData> m_ssLeagueRanks = [];

    public SSLeaguePrizeData GetSSLeagueRankData(int leagueRank) => Rank(m_ssLeagueRanks, leagueRank);
}

public sealed class SSLeaguePrizeData
{
    public int id;
    public string icon = "";
}
