using System.Text.Json;
using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed partial class HatchlingDiveManager
{
    private const long Minute = 60_000;
    private const long Hour = 60 * Minute;

    private static readonly string[] s_fakeLevels = ["c_dive_shallows", "c_dive_grotto", "c_dive_wreck", "c_dive_treasure"];

    /// <summary>For screens that are looked at by themselves: a dive of an hour, two levels down.</summary>
    public void FakeData(int levels = 30, int progress = 2)
    {
        var player = PlayerState.Current;
        long now = new DateTimeOffset(player.Now()).ToUnixTimeMilliseconds();
        var made = JsonSerializer.Deserialize<HatchlingDiveData>("""
            {
              "id": "5f0c6d52-3a86-4a52-9d7c-2f6b8f0d9a11", "levelPerRoadCurve": 8,
              "smallChestGiftIds": ["bucket_boost_pregame", "bucket_gems_good", "bucket_boost_pregame", "bucket_gems_good", "bucket_boost_pregame"],
              "smallChestLevelIndexes": [2, 5, 10, 15, 20], "smallChestClaimed": [false, false, false, false, false],
              "grandChestGiftId": "bucket_outfit_any_shard", "grandChestClaimed": false
            }
            """, Records.Plain)!;
        made.levelNames = [.. Enumerable.Range(0, levels).Select(static i => s_fakeLevels[i % s_fakeLevels.Length])];
        (made.progress, made.startTime, made.endTime) = (progress, now - Minute, now + Hour);
        player.Dive = made;
        // The real server knows nothing of it, and answers in the middle of the look.
        if (FirstScreen.IsOnlyLook)
            GameClient.OnPlayerStatusUpdate += _ => player.Dive = made;
    }
}
