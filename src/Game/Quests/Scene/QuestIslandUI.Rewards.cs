using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Quests;

/// <summary>The chest of a complete quest is opened, and what was in it finds its way.</summary>
public sealed partial class QuestIslandUI
{
    private const float LongestWait = 3;
    private const float DressSeconds = 2;

    private CounterHold? m_counters;
    private IslandStatusBar? m_borrowedBar;

    /// <summary>From the tap on the chest until the scene is left, or the chest can be tapped again.</summary>
    public bool IsRewarding { get; private set; }

    private static IslandStatusBar StatusBar => Popups.StatusBar;

    public void PrepareForRewardProcess()
    {
        Controller.ChestInstance?.SetActive(false);
        ChestUnboxer.Object.SetActive(true);
        ChestUnboxer.Cleanup();
        m_borrowedBar = StatusBar;
        m_borrowedBar.PushState();
        m_counters = StatusBar.HoldCounters();
        ShowWaysOut(false);
        PlayButtonVisible = false;
        m_tapToCollectHint.SetActive(false);
    }

    public void OnRewardProcessFinished(bool error)
    {
        ShowWaysOut(true);
        GiveStatusBarBack();
        if (error)
        {
            Controller.ChestInstance?.SetActive(true);
            m_tapToCollectHint.SetActive(true);
        }

        GameAnalytics.SeasonState();
    }

    public IEnumerator StartRewardProcess()
    {
        if (IsRewarding || Controller.ActiveQuest is not { } quest)
            yield break;
        IsRewarding = true;
        try
        {
            yield return quest.groupId.Length > 0 && QuestManager.Instance is not { IsCurrentCampaignRunning: true } ? CoLeaveExpired(quest) : CoReward(quest);
        }
        finally
        {
            GiveStatusBarBack();
            m_counters?.Dispose();
            IsRewarding = false;
        }
    }

    public static IEnumerator ShowConnectionErrorMessage()
    {
        if (Popups.GetPopup<PopupGenericError>() is not { } message)
            yield break;
        message.Open("TID_GACHA_ERROR_DESCRIPTION", "TID_GACHA_ERROR_TITLE", showCustomerId: true);
        yield return message.UntilClosed();
    }

    /// <summary>Answers false when there is no quest to complete.</summary>
    public bool RewardCompletedQuest(CompleteLevelsQuest? quest, Action<QuestCompleteResponse> onSuccess, Action onFailure)
    {
        if (quest is not { IsActive: true })
            return false;
        StartRoutine(DoRewardCompletedQuest(quest, onSuccess, onFailure));
        return true;
    }

    /// <summary>For a quest that pays for its parts, too, as a dig does for each cell.</summary>
    public void RewardQuestPart(CompleteLevelsQuest? quest, QuestPartCompleteData partData, Action<GachaGiftItem[]> onSuccess, Action onFailure)
    {
        if (quest is { IsActive: true })
            QuestManager.Instance!.CompleteQuestPart(quest, partData, onSuccess, onFailure);
        else
            onFailure();
    }

    private static IEnumerator DoRewardCompletedQuest(CompleteLevelsQuest quest, Action<QuestCompleteResponse> onSuccess, Action onFailure)
    {
        bool isDone = false;
        var wait = Popups.GetPopup<PopupWait>();
        wait?.Open(showText: true, showSpinner: false, LongestWait, () => isDone = true);
        yield return null;
        QuestManager.Instance!.CompleteQuest(
            quest,
            answer =>
            {
                isDone = true;
                onSuccess(answer);
            },
            () =>
            {
                isDone = true;
                onFailure();
            });
        while (!isDone)
            yield return null;
        wait?.Close();
    }

    /// <summary>Its time is over. What was won comes with the mail, which the server is asked for.</summary>
    internal IEnumerator CoLeaveExpired(CompleteLevelsQuest? quest)
    {
        yield return CoShowExpired(quest);
        GameClient.Instance?.PlayerStatus(false, "QuestManagerUpdate");
        ExitScene(showHub: false);
    }

    private void GiveStatusBarBack()
    {
        m_borrowedBar?.PopState();
        m_borrowedBar = null;
    }

    private IEnumerator CoReward(CompleteLevelsQuest quest)
    {
        PrepareForRewardProcess();
        ChestUnboxer.PrepareForUnboxing(QuestManager.Instance?.CurrentCampaignData is { IsOffSeason: false } ? "EventNormal" : "BoxGold", ChestUnboxer.ChestSkeleton.Main);
        HideAllButtons();
        QuestCompleteResponse? answer = null;
        bool isRefused = false, hasFailed = false;
        using (new InputHold())
        {
            isRefused = !RewardCompletedQuest(quest, rewarded => answer = rewarded, () => hasFailed = true);
            while (!isRefused && !hasFailed && answer == null)
                yield return null;
        }

        var gifts = answer?.giftItems ?? [];
        if (isRefused)
            Log.Warning("Could not start rewarding for quest " + quest.uniqueId);
        yield return CoReveal(quest, gifts, isRefused || hasFailed);
        var won = Array.Find(gifts, static gift => gift.type == Inventory.ItemTypes.Outfit);
        if (won != null)
            yield return CoPutOn(won.stringId);

        ShowAllButtons();
        OnRewardProcessFinished(hasFailed);
        if (won != null && Popups.GetPopup<PopupOutfitBonusInfo>() is { } bonus)
        {
            bonus.Open(force: false);
            yield return bonus.UntilClosed();
        }

        if (!hasFailed)
            Remember(quest, answer);
        if (isRefused || gifts.Length > 0)
            Controller.OnAfterRewardingCompleted(gifts, answer?.unusedPartsGiftItems ?? []);
    }

    private IEnumerator CoReveal(CompleteLevelsQuest quest, GachaGiftItem[] gifts, bool hasFailed)
    {
        if (hasFailed)
        {
            ChestUnboxer.Cleanup();
            yield return ShowConnectionErrorMessage();
        }
        else if (gifts.Length == 0)
        {
            Log.Warning("QuestIslandUI::No rewards received from treasure chest");
            yield return ChestUnboxer.CoUnboxErrorMessage();
            ChestUnboxer.Cleanup();
        }
        else
        {
            yield return ChestUnboxer.CoUnboxRewards(gifts, isChestWithLocks: quest.questType != QuestType.Digger, playAudio: true, autoClaim: false);
            ChestUnboxer.Cleanup();
        }
    }

    /// <summary>The campaign's own hatchling, if the player has it, is dressed in what it has just won.</summary>
    private IEnumerator CoPutOn(string outfitId)
    {
        if (QuestManager.Instance?.CurrentCampaignData is not { hatchlingId.Length: > 0 } campaign
            || IslandData.Instance!.GetHatchlingInfoByOutfitId(outfitId)?.stringId != campaign.hatchlingId
            || Inventory.Instance!.GetHatchlingItem(campaign.hatchlingId) == null
            || Popups.GetPopup<PopupHatchlingOutfitChoice>() is not { } choice)
        {
            yield break;
        }

        using (new InputHold())
        {
            choice.Open(PopupHatchlingOutfitChoice.Mode.ContextualOutfitting, campaign.hatchlingId, preventInfoPopup: false);
            while (choice is { IsAlive: true, IsOpening: true })
                yield return null;
            yield return Wait.Seconds(0.5f);
            choice.OnOutfitSelectClicked(outfitId);
            AudioWrapper.Instance.PostEvent("ui_open_premium_chest");
            m_celebrateEffects.ForEach(static effect => effect.Run());
            yield return Wait.Seconds(DressSeconds);
        }

        yield return choice.UntilClosed();
    }

    /// <summary>The campaign's screen shows it next.</summary>
    private static void Remember(CompleteLevelsQuest quest, QuestCompleteResponse? answer)
    {
        if (quest is { InitialIndex: 0, questType: QuestType.Levels })
            TutorialBase.SetPersistentProgress((long)TutorialBase.Progress.QuestOnboardingStart);
        bool isOffSeason = QuestManager.Instance?.CurrentCampaignData is { IsOffSeason: true };
        if (answer?.groupGiftItems is { Length: > 0 } groupGifts)
        {
            if (isOffSeason)
                OffSeason.SetLastGroupReward(groupGifts);
            else
                Season.SetLastGroupReward(groupGifts);
        }

        if (quest.groupId.Length == 0 || answer?.giftItems is not { Length: > 0 })
            return;
        if (isOffSeason)
            OffSeason.LastCompletedQuest = quest;
        else
            Season.SetSeasonQuestWasCompleted(quest);
    }
}
