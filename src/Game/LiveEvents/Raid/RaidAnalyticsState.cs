/*
 * Adds the raid and its level to the player state sent with analytics. Nothing is added unless a
 * raid is running and the last mode played was the raid.
 */
using System.Globalization;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Which level of the raid is played.</summary>
public sealed class RaidAnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (15, static values =>
        {
            if (RaidLogic.Running?.Info is not { } raid || GameManager.Instance is not { LastGamePlayMode: GamePlayMode.Raid } game)
                return;
            values["raid_id"] = raid.startTime.ToString(CultureInfo.InvariantCulture);
            values["raid_level_index"] = (game.AnalyticRaidLevelIndex + 1).ToString(CultureInfo.InvariantCulture);
            // Indices count from 0 and are told from 1. A bonus index of -1 becomes 0, and lower
            // ones are held there too.
            values["raid_bonus_level_index"] = Math.Max(game.AnalyticRaidRepeatLevelIndex + 1, 0).ToString(CultureInfo.InvariantCulture);
        }),
    ];
}
