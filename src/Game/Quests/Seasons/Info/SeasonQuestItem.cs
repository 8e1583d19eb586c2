using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>A quest of the campaign's main line: locked, to be played, or done.</summary>
public sealed partial class SeasonQuestItem : Component, ISeasonItem
{
    public const string FILLER_RARE = "bucket_hatchlingFiller_rare";
    public const string FILLER_EPIC = "bucket_hatchlingFiller_epic";
    public const string FILLER_LEGENDARY = "bucket_hatchlingFiller_legendary";

    /// <summary>The quest's own bucket says which outfit it is.</summary>
    private const string FillerOutfit = "_filler_";

    private const float LongestAnimation = 5;

    private static readonly string[] s_fillers = [FILLER_RARE, FILLER_EPIC, FILLER_LEGENDARY];

    private State m_state;
    private PopupSeasonInfo.Mode m_mode = PopupSeasonInfo.Mode.Idle;
    private int m_indexInGroup = -1;
    private string m_hatchlingId = "";
    private Sprite? m_outfit;
    private bool hasOutfit;

    public enum State
    {
        Locked = 0,
        Active = 1,
        Completed = 2,
    }

    public State CurrentState => m_state;

    public bool IsActive => m_state == State.Active;

    /// <summary>The campaign keeps its main line first, so the entry's place is also the quest's.</summary>
    public QuestGroupItem? NormalItemData => Items.ElementAtOrDefault(m_indexInGroup);

    /// <summary>-1 before the first reward.</summary>
    public static int LastRewardedNormalQuest => Array.FindLastIndex(Items, static item => item.state == QuestState.Rewarded);

    private static QuestGroupItem[] Items => QuestManager.Instance?.CurrentCampaignData?.items ?? [];

    public SeasonQuestItem GetSeasonQuestItem() => this;

    public void SetData(int questGroupIndex, PopupSeasonInfo.Mode mode, string hatchlingId)
    {
        m_indexInGroup = questGroupIndex;
        m_mode = mode;
        m_hatchlingId = hatchlingId;
        m_state = NormalItemData?.state switch
        {
            QuestState.Active or QuestState.NotStarted when questGroupIndex == 0 || Items[questGroupIndex - 1].state == QuestState.Rewarded => State.Active,
            QuestState.Rewarded => State.Completed,
            _ => State.Locked,
        };
        if (mode == PopupSeasonInfo.Mode.PlayProgress)
            PrepareForProgressPlayNormal();
    }

    /// <summary>What was just won stands there once more as it was, so that the player sees it change.</summary>
    public void PrepareForProgressPlayNormal()
    {
        int last = LastRewardedNormalQuest;
        if (m_indexInGroup == last)
            m_state = State.Active;
        else if (m_indexInGroup == last + 1)
            m_state = State.Locked;
    }

    public void UpdateView()
    {
        if (NormalItemData is not { } item)
        {
            Log.Error($"SeasonQuestItem :: UpdateView :: {m_indexInGroup} itemNormal ");
            return;
        }

        FindOutfit(item);
        switch (m_state)
        {
            case State.Locked:
                m_stateLocked.SetData(item, m_state, m_outfit, hasOutfit);
                m_animator.SetTrigger("ForceLocked");
                break;
            case State.Completed:
                m_stateCompleted.SetData(item, m_state, null, false);
                m_animator.SetTrigger("ForceCompleted");
                break;
            default:
                ShowActive(item);
                if (m_mode == PopupSeasonInfo.Mode.PlayProgress && m_indexInGroup == LastRewardedNormalQuest)
                {
                    m_stateActive.SetFullProgress();
                    m_stateActive.HidePlayButton();
                }

                m_animator.SetTrigger("ForceActive");
                break;
        }

        m_animator.ShowAtOnce();
    }

    public IEnumerator CoUnlock()
    {
        Log.Info("SeasonQuestItem :: CoUnlock started");
        if (m_state != State.Locked)
            yield break;
        ShowActive(NormalItemData);
        m_animator.SetFlag("IsActive", true);
        m_animator.SetTrigger("Unlock");
        yield return WaitForState("IdleActiveNormal", "IdleWaiting");
        m_state = State.Active;
        Log.Info("SeasonQuestItem :: CoUnlock done");
    }

    public IEnumerator CoComplete()
    {
        Log.Info("SeasonQuestItem :: CoComplete started " + m_state);
        if (m_state != State.Active)
            yield break;
        m_stateCompleted.SetData(NormalItemData, State.Completed, null, false);
        m_animator.SetTrigger("Complete");
        yield return WaitForState("IdleCompleted");
        m_state = State.Completed;
        Log.Info("SeasonQuestItem :: CoComplete done " + m_state);
    }

    /// <summary>For an entry whose quest the server hasn't sent yet.</summary>
    public void StopWaiting() => StartRoutine(CoStopWaiting());

    public void OnButtonClicked() => GoTo(IsActive ? QuestManager.Instance?.CurrentCampaignData?.id ?? "" : "");

    /// <summary>Whichever entry it is, the quest that can be played.</summary>
    internal static void PlayActive() => GoTo(QuestManager.Instance?.CurrentCampaignData?.id ?? "");

    public void PlayUnlockEffect() => Sparkle("ui_quest_unlocked", m_stateActive, "Play");

    public void PlayCompleteEffect() => Sparkle("ui_quest_ticked", m_stateCompleted, "Check");

    protected override void OnFirstRun() => UpdateView();

    private static void GoTo(string campaign)
    {
        if (CampaignScreen.LeaveForQuest(campaign) is not { } quest)
        {
            Log.Info("SeasonQuestItem :: OnButtonClicked - quest is null");
            return;
        }

        if (PopupThemeMatchableFTUE.ShowThemeMatchableFTUE(campaign) && PopupManager.Instance!.GetPopup<PopupThemeMatchableFTUE>() is { } lesson)
            lesson.OpenPopup(Play);
        else
            Play();

        void Play()
        {
            Sounds.ButtonPress();
            EventManager.SendSimpleEvent(Events.LeavingRoom);
            GameManager.Instance!.GoToQuestIsland(quest, resetLastLevelResult: true, hasComeFromLevel: false);
        }
    }

    private IEnumerator CoStopWaiting()
    {
        Log.Info("SeasonQuestItem :: CoStopWaiting start");
        CompleteLevelsQuest? quest;
        do
        {
            quest = QuestManager.Instance?.GetActiveCampaignQuest(QuestManager.Instance.CurrentCampaignData?.id ?? "");
            yield return Wait.Seconds(1);
        }
        while (quest == null);
        m_state = State.Active;
        ShowActive(NormalItemData);
        m_animator.SetTrigger("StopWaiting");
        yield return WaitForState("IdleActive");
        Log.Info("SeasonQuestItem :: CoStopWaiting done");
    }

    private void ShowActive(QuestGroupItem? item) => m_stateActive.SetData(item, State.Active, m_outfit, hasOutfit);

    private IWait WaitForState(params string[] states) =>
        Wait.UntilOrTimeout(() => !IsAlive || states.Contains(m_animator.GetState()), LongestAnimation, "the entry of a quest");

    private void Sparkle(string sound, SeasonQuestItemState state, string where)
    {
        AudioWrapper.Instance.PostEvent(sound);
        ParticleEffect.Spawn("season_quest_won", state.Object.Find(where)!.Transform.Position, Object);
    }

    private void FindOutfit(QuestGroupItem item)
    {
        (m_outfit, hasOutfit) = (null, false);
        if (m_hatchlingId.Length == 0)
            return;
        string? outfit = item.rewardOutfitId == FillerOutfit ? FindFillerOutfit(item.questId) : item.rewardOutfitId;
        if (string.IsNullOrEmpty(outfit))
            return;
        HatchlingPictureManager.Instance?.GetHatchlingPicture(m_hatchlingId, outfit, (_, picture) => m_outfit = picture);
        hasOutfit = Inventory.Instance?.GetOutfitItem(outfit) != null;
    }

    private string? FindFillerOutfit(string questId)
    {
        int rarity = (QuestManager.Instance?.GetQuestById(questId)?.giftIds ?? []).Select(static gift => Array.IndexOf(s_fillers, gift)).FirstOrDefault(static found => found >= 0, -1);
        return rarity < 0 ? null : IslandData.Instance?.GetHatchlingSupportedOutfits(m_hatchlingId)?.ElementAtOrDefault(rarity)?.outfitId;
    }
}
