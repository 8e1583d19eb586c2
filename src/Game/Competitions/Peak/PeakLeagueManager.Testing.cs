using System.Text.Json;
using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A made-up league, for testers.</summary>
public sealed partial class PeakLeagueManager
{
    private const string DebugId = "DEBUG";
    private const long MsPerHour = 3_600_000;

    public void GenerateDebugLeague()
    {
        PlayerState.Current.PeakLeague = new PeakInfoResponse
        {
            id = DebugId,
            groupId = DebugId,
            endTime = new DateTimeOffset(GameProgress.Instance!.ServerUtcNow).ToUnixTimeMilliseconds() + MsPerHour,
            levelNames = GameManager.Instance?.Levels.Pool("peak") ?? [],
        };
        Inventory.Instance!.Save();
    }

    public void EndLeague()
    {
        PlayerState.Current.PeakLeague = null;
        Inventory.Instance!.SetUnclaimedBundles(
        [
            new ItemBundle
            {
                id = "debug_peak_rewards",
                source = BundleSource.RankReward,
                sourceData = new Dictionary<string, JsonElement>
                {
                    ["rank"] = JsonSerializer.SerializeToElement(3),
                    ["type"] = JsonSerializer.SerializeToElement("PeakLeague"),
                    ["eventId"] = JsonSerializer.SerializeToElement(DebugId),
                },
                items = LeagueExhibit.Gifts,
            },
        ]);
        GameProgress.Instance!.SetUnclaimedPeakLeagueIds();
        Inventory.Instance.Save();
    }
}
