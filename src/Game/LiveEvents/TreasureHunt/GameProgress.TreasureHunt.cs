/*
 * Keeps two start times of the treasure hunt as text in the preferences, each under its own key,
 * with no copy held here.
 */
namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public string LastTreasureHuntStartTime
    {
        get => Prefs.GetString("LastTreasureHuntStartTime", "");
        set => Prefs.SetString("LastTreasureHuntStartTime", value);
    }

    public string LastTreasureHuntLeaderboardStartTime
    {
        get => Prefs.GetString("LastTreasureHuntLeaderboardStartTime", "");
        set => Prefs.SetString("LastTreasureHuntLeaderboardStartTime", value);
    }
}
