namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    private const string KeyUntoldLeague = "UntoldLeague";

    public int GetCurrentLeague() => Prefs.GetInt("CurrentLeague");

    public void SetCurrentLeague(int league) => Prefs.SetInt("CurrentLeague", league);

    public bool IsLeagueRewardConsumed(string league) => Prefs.GetInt("LeagueRewardConsumed_" + league) == 1;

    public void SetLeagueRewardConsumed(string league) => Prefs.SetInt("LeagueRewardConsumed_" + league, 1);

    /// <summary>
    /// The league whose gifts were asked for here, until the player has seen them, and the name of that wish. The answer may be lost, and
    /// whatever the server tells later no longer speaks of them.
    /// </summary>
    public (string League, Guid Wish) UntoldLeague
    {
        get => Lines(KeyUntoldLeague) is [var league, var wish] && Guid.TryParse(wish, out var name) ? (league, name) : ("", Guid.Empty);
        set => Prefs.SetString(KeyUntoldLeague, $"{value.League}\n{value.Wish}");
    }
}
