using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed partial class HatchlingDiveManager
{
    private const long Minute = 60_000;
    private const long Hour = 60 * Minute;

    private static readonly string[] s_fakeLevels = ["c_dive_shallows", "c_dive_grotto", "c_dive_wreck", "c_dive_treasure"];

    /// <summary>For screens that are looked at by themselves: a dive of an hour.</summary>
    public void FakeData(int levels, int progress)
    {
        var player = PlayerState.Current;
        long now = new DateTimeOffset(player.Now()).ToUnixTimeMilliseconds();
        int[] chestLevels = [2, 5, 10, 15, 20];
        var made = new HatchlingDiveData
        {
            startTime = now - Minute,
            endTime = now + Hour,
            progress = progress,
            levelNames = [.. Enumerable.Range(0, levels).Select(static i => s_fakeLevels[i % s_fakeLevels.Length])],
            smallChestLevelIndexes = chestLevels,
            // No server would open them.
            smallChestClaimed = Array.ConvertAll(chestLevels, level => level <= progress),
            grandChestClaimed = progress >= levels,
        };
        player.Dive = made;
        // The real server knows nothing of it, and answers in the middle of the look.
        if (FirstScreen.IsOnlyLook)
            GameClient.OnPlayerStatusUpdate += status => player.Dive = status.hatchlingDive = made;
    }
}
