/*
 * Completes a finished quest or one part of a quest and reports the result. Mock quests are
 * settled locally; for others GameClient sends the request and the outcome arrives in a callback.
 * Only an answer without an error counts: a finished quest then becomes Rewarded and leaves the
 * list, while finishing a part doesn't set the quest's state here. The remaining methods serve
 * debugging and analytics.
 */
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

public sealed partial class QuestManager
{
    /// <summary>Gives what a finished quest's chest holds. Exactly one of the two is called.</summary>
    public void CompleteQuest(QuestBase quest, Action<QuestCompleteResponse>? onSuccess, Action? onFailure)
    {
        // A mock is answered before this method returns, and onFailure isn't used for it.
        if (IsMock(quest))
        {
            CompleteMock(quest, onSuccess);
            return;
        }

        GameClient.Instance!.CompleteQuest(quest.uniqueId, (error, response) =>
        {
            // The pattern also catches a missing response, so below this check response isn't null
            // and its error text is empty. After a failure the quest keeps its state and its place
            // in the list.
            if (error != GameRequestError.NoError || response is not { errorMsg.Length: 0 })
            {
                Log.Error("Error rewarding quest: " + error);
                onFailure?.Invoke();
                return;
            }

            // This also removes the quest from Quests, so onSuccess already finds it gone. The
            // object itself is still needed for the analytics below.
            SetQuestState(quest, QuestState.Rewarded, forceNotify: false);
            LogQuestRewardAnalytics(response.giftItems, "reward_quest");
            LogQuestRewardAnalytics(response.unusedPartsGiftItems, "reward_quest_minor");
            LogQuestCompletionInAdjust(quest.questType);
            GameAnalytics.QuestProgress(quest, 0, 0, quest.GetObjectives().FirstOrDefault()?.count ?? 0, isComplete: true);
            GameAnalytics.LogFacebookCompletedQuest(quest.questType);
            onSuccess?.Invoke(response);
            Season.CheckIfDecorationGiftIsPending(response.groupGiftItems);
        });
    }

    /// <summary>Gives what a part of a quest holds, such as a cell of a dig. Exactly one of the two is called.</summary>
    public void CompleteQuestPart(QuestBase quest, QuestPartCompleteData completePartData, Action<GachaGiftItem[]>? onSuccess, Action? onFailure)
    {
        if (IsMock(quest))
        {
            CompleteMockPart(quest, completePartData, onSuccess);
            return;
        }

        GameClient.Instance!.CompleteQuestPart(quest.uniqueId, completePartData, (error, response) =>
        {
            if (error != GameRequestError.NoError || response is not { errorMsg.Length: 0 })
            {
                Log.Error("Error completing quest part: " + error);
                onFailure?.Invoke();
                return;
            }

            onSuccess?.Invoke(response.giftItems);
            LogQuestRewardAnalytics(response.giftItems, "reward_quest_minor");
        });
    }

    public QuestBase? DebugGetFirstQuest() => Quests.FirstOrDefault();

    public string MakeGoalDebugString(QuestBase? quest)
    {
        if (quest == null)
            return "";
        // A quest with an empty group id gets no group line.
        string group = quest.groupId.Length > 0 ? $"{quest.groupId} {quest.roomId}\n" : "";
        string goals = string.Concat(quest.GetObjectives().Select(static objective => objective + "\n"));
        string done = quest.CalculatePercentageCompleted().ToString(System.Globalization.CultureInfo.InvariantCulture);
        // The switch binds tighter than the plus, so it applies to quest.state alone and its text
        // is appended to the lines before.
        return $"Quest {quest.uniqueId}\n{group}{goals}{done}\n" + quest.state switch
        {
            QuestState.Active => TimeUtils.TimeLeftToString(quest.endTime - World.Time.UtcNow),
            QuestState.Rewarded => "Completed",
            QuestState.NotStarted => "Not started",
            _ => "Expired",
        };
    }

    private static void LogQuestRewardAnalytics(GachaGiftItem[] gifts, string reason)
    {
        GameAnalytics.LogRewards(gifts, reason);
    }

    private static void LogQuestCompletionInAdjust(QuestType kind)
    {
        // Daily quests have no milestone here and log nothing.
        GameAnalytics.SingularAppEvent? milestone = kind switch
        {
            QuestType.SingleLifeLevels => GameAnalytics.SingularAppEvent.CompleteQuestOnelife,
            QuestType.Levels => GameAnalytics.SingularAppEvent.CompleteQuestLevels,
            QuestType.Digger => GameAnalytics.SingularAppEvent.CompleteQuestDig,
            _ => null,
        };
        if (milestone is { } reached)
            GameAnalytics.LogSingularAppEvent(reached);
    }
}
