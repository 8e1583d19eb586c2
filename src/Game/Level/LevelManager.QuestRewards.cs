using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>A level of a quest pays its tokens once.</summary>
public sealed partial class LevelManager
{
    private const string RewardedQuestKey = "rewardedQuestId";
    private const string RewardedLevelKey = "rewardedQuestLevelIndex";

    private static DeviceSettings Settings => Plumora.Engine.World.Current.Settings;

    private static string RewardedQuest => Settings.GetText(RewardedQuestKey);

    private static int RewardedLevel => Settings.GetInt(RewardedLevelKey, -1);

    public static bool CanQuestLevelBeRewarded() =>
        Game is { IsChallengeMode: true, CurrentQuest: { } quest }
        && (RewardedQuest != quest.uniqueId || RewardedLevel < Game.CurrentQuestLevelIndex);

    public static void UpdateQuestLevelRewardedIndex()
    {
        if (Game is not { IsChallengeMode: true, CurrentQuest: { } quest } || !CanQuestLevelBeRewarded())
            return;
        Settings.SetText(RewardedQuestKey, quest.uniqueId);
        Settings.SetInt(RewardedLevelKey, Game.CurrentQuestLevelIndex);
    }
}
