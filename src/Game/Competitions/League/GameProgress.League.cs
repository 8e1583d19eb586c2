namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public int GetCurrentLeague() => Prefs.GetInt("CurrentLeague");

    public void SetCurrentLeague(int league) => Prefs.SetInt("CurrentLeague", league);

    public bool IsLeagueRewardConsumed(string league) => Prefs.GetInt("LeagueRewardConsumed_" + league) == 1;

    public void SetLeagueRewardConsumed(string league) => Prefs.SetInt("LeagueRewardConsumed_" + league, 1);
}
