using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Quests;

/// <summary>What events tell of the player's quests and season.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    private const string KeyCompletedLevels = "TotalCompletedQuestLevels";

    /// <summary>Levels that come with the program belong to no season.</summary>
    private const string BuiltInTag = "Ingame_";

    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (11, static values => values["quest_id"] = GameManager.Instance?.CurrentQuest?.GetAnalyticsId() ?? "0"),
        (19, TellBonusQuests),
        (20, TellSeason),
        (24, static values => values["event_level_index"] = Text(World.Current.Settings.GetInt(KeyCompletedLevels))),
    ];

    /// <summary>A raid counts in their place how often its road was finished.</summary>
    private static void TellBonusQuests(Dictionary<string, string> values)
    {
        int? count = MiniEventManager.Instance is { IsRaidRunning: true } events
            ? events.RaidLogic?.Info.raidRepeatCycleCount
            : QuestManager.Instance?.CurrentCampaignData?.totalBonusQuestsStarted ?? 0;
        if (count is { } known)
            values["bonus_quests_completed"] = Text(known);
    }

    private static void TellSeason(Dictionary<string, string> values)
    {
        if (QuestManager.Instance is not { IsCurrentCampaignRunning: true, CurrentCampaignData: { IsOffSeason: false } campaign }
            || GameManager.Instance is not { LevelsTag: { Length: > 0 } tag } || tag.Contains(BuiltInTag, StringComparison.Ordinal))
        {
            return;
        }

        values["season_id"] = campaign.id;
        values["season_quest_completed"] = Text(campaign.items.Count(static quest => quest.state == QuestState.Rewarded));
        values["season_level_tag"] = tag;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
