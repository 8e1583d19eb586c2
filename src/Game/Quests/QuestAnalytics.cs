/*
 * Adds quest and season events to GameAnalytics as static extension members, so callers use them
 * as if GameAnalytics declared them. NameOf supplies type names to both the progress event and the
 * social event, which treat a type without a name differently. Nothing is stored here: quest,
 * campaign and inventory values are read at the moment of the call.
 */
using Plumora.Engine;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

public static class QuestAnalytics
{
    extension(GameAnalytics)
    {
        // A completed quest gets null for delta, progress and maximum, whatever the caller passes.
        // The time left is cut to whole seconds and turns negative after the end: 5.5 seconds late
        // gives -5.
        public static void QuestProgress(QuestBase quest, int progDelta, int currProgress, int maxProgress, bool isComplete) =>
            GameAnalytics.Send(isComplete ? "quest_complete" : "quest_progress", GameAnalytics.Optional(
                ("quest_id", quest.GetAnalyticsId()), ("quest_type", NameOf(quest.questType) ?? (quest.questType == QuestType.Daily ? "daily" : "unknown")),
                ("quest_time_left", (long)(quest.endTime - World.Current.Time.UtcNow).TotalSeconds),
                ("quest_progress_delta", isComplete ? null : progDelta), ("quest_current_progress", isComplete ? null : currProgress),
                ("quest_max_progress", isComplete ? null : maxProgress)));

        public static void LogFacebookCompletedQuest(QuestType questType)
        {
            // Daily quests have no name in NameOf, so they post nothing.
            if (NameOf(questType) is { } name)
                GameAnalytics.LogSocialEvent("CompletedQuest", 0, GameAnalytics.Values(("quest_type", name)));
        }

        /// <summary>How far the player has come in the season; nothing between seasons.</summary>
        public static void SeasonState()
        {
            if (QuestManager.Instance?.CurrentCampaignData is not { } campaign || Inventory.Instance is not { } inventory)
                return;
            GameAnalytics.Send("season_state", GameAnalytics.Optional(
                ("season_currency", inventory.GetCampaignTokensType(campaign.id)), ("season_currency_bal", inventory.GetCampaignTokens(campaign.id)),
                ("leaderboard_id", LeagueCycleManager.Instance?.CurrentLeagueInfo?.groupId), ("leaderboard_group", campaign.id)));
        }
    }

    private static string? NameOf(QuestType type) => type switch
    {
        QuestType.SingleLifeLevels => "onelife",
        QuestType.Levels => "levelsquest",
        QuestType.Digger => "dig",
        _ => null,
    };
}
