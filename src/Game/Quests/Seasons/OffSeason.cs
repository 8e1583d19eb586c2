using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>A campaign without a room of its own, with or without a hatchling that it is about.</summary>
public sealed class OffSeason : SceneSingleton<OffSeason, SingletonPolicyDontDestroy>
{
    private const string KeyOffSeasonStarted = "OffSeasonStarted";
    private const string SkinOfGrandChest = "OffSeasonGrandChest";

    /// <summary>Its completion hasn't been shown at home yet.</summary>
    public static CompleteLevelsQuest? LastCompletedQuest
    {
        get => Left.Quest;
        set => Left.Quest = value;
    }

    private static Finished Left => World.Current.Slot<Finished>();

    public static bool HasOffSeasonBeenStarted(string groupId) => UserPrefs.Instance?.GetString(KeyOffSeasonStarted) == groupId;

    public static void SetOffSeasonStarted(string groupId) => UserPrefs.Instance?.SetString(KeyOffSeasonStarted, groupId);

    public static GachaGiftItem[]? GetLastGroupRewards() => Left.GroupRewards;

    public static void SetLastGroupReward(GachaGiftItem[]? rewards) => Left.GroupRewards = rewards;

    /// <summary>Answers whether the player has been given something to see, which nothing else should follow.</summary>
    public bool RunIslandEntryEvents() =>
        QuestManager.Instance is { IsCurrentCampaignRunning: true, CurrentCampaignData.IsOffSeason: true } && LastCompletedQuest is { } finished
        && CampaignScreen.ShowFinished(finished, static () => LastCompletedQuest = null);

    public void StartRewardLinearCampaign() => StartRoutine(CoRewardLinearCampaign());

    /// <summary>The last quest of the main line is finished. Where a hatchling is the prize, no great chest opens.</summary>
    public IEnumerator CoRewardLinearCampaign()
    {
        yield return CampaignScreen.CoClose();
        if (QuestManager.Instance is not { CurrentCampaignData.IsHatchlingOffSeason: true } && GetLastGroupRewards() is { Length: > 0 } rewards)
            yield return CampaignScreen.CoReveal(rewards.Where(static reward => reward.type != Inventory.ItemTypes.CampaignToken), SkinOfGrandChest);
        Left.Forget();
        Season.ClaimPendingDecorations();
        yield return CampaignScreen.CoUnlockBonusMode();
        GameAnalytics.SeasonState();
    }

    internal static void ForgetUnlessOf(CampaignData? campaign) => Left.ForgetUnlessOf(campaign);

    private sealed class Finished : FinishedQuest;
}
