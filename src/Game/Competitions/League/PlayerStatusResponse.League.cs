namespace srv;

public partial class PlayerStatusResponse
{
    public LeagueInfo? leagueInfo;
    public long nextLeagueStartTime;
    public int league;
}
