using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// What this device remembers of the road that lies there: which gifts were taken, and whether its end was passed while no new road came.
/// It belongs to one lap of one hunt.
/// </summary>
public sealed class HuntRoad(TreasureHuntLogic logic)
{
    public const string KEY_CACHED_REWARD_CLAIMED = "TREASURE_HUNT_CLAIMED";

    private const string KeyLap = "TREASURE_HUNT_CLAIMED_LAP";
    private const string KeyPassed = "TREASURE_HUNT_PASSED_LAP";
    private const string Taken = "1";

    /// <summary>The same for as long as this road lies there.</summary>
    public string Lap => $"{logic.StartTime}/{logic.LapFinished}";

    /// <summary>The hatchling is round, and the server hasn't laid the next road yet.</summary>
    public bool IsPassed => Prefs.GetString(KeyPassed) == Lap;

    private static UserPrefs Prefs => UserPrefs.Instance!;

    private string[] Flags => Prefs.GetString(KeyLap) == Lap && Prefs.GetString(KEY_CACHED_REWARD_CLAIMED) is { Length: > 0 } flags ? flags.Split(',') : [];

    public void Pass(string lap) => Prefs.SetString(KeyPassed, lap);

    public bool IsTaken(int step) => Flags.ElementAtOrDefault(step) == Taken;

    public void Take(int step, int length)
    {
        string[] flags = Flags;
        string stored = string.Join(',', Enumerable.Range(0, length).Select(i => i == step || flags.ElementAtOrDefault(i) == Taken ? Taken : "0"));
        Prefs.SetString(KeyLap, Lap);
        Prefs.SetString(KEY_CACHED_REWARD_CLAIMED, stored);
    }
}
