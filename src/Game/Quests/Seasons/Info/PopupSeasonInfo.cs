using System.Collections;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>The screen of the running campaign: its quests one below the other, and who and what waits at their end.</summary>
public sealed partial class PopupSeasonInfo : PopupBase
{
    /// <summary>It goes and comes back in the middle of something, and stays as it is meanwhile.</summary>
    public bool m_isStateFrozen;

    private static readonly (string Room, string Hatchling, Mode Mode)[] s_madeUp =
        [("sn4", "sn4_h1_finn", Mode.Idle), ("", "ch1_h3_marl", Mode.Idle), ("", "", Mode.Idle), ("sn4", "sn4_h3_puddle", Mode.PlayProgress)];

    private readonly List<ISeasonItem> m_seasonItems = [];
    private Mode m_mode = Mode.Idle;
    private Style m_style;
    private bool m_isChallengePanelLocked;
    private string m_hatchlingId = "";

    /// <summary>The campaign without its challenge quests, as it was when the screen was prepared.</summary>
    private CampaignData m_onlyLinearCampaignData = new();

    public enum Style
    {
        Season = 0,
        HatchlingOffSeason = 1,
    }

    public enum Mode
    {
        /// <summary>Shows what the quest that was just won has changed.</summary>
        PlayProgress = 0,
        Idle = 1,
    }

    /// <summary>The entry to look at; -1 for none.</summary>
    public int ActiveItemIndex
    {
        get
        {
            int active = m_seasonItems.FindIndex(static item => item.GetSeasonQuestItem() is { IsActive: true });
            return active < 0 ? -1 : Math.Min(m_mode == Mode.PlayProgress ? active + 1 : active, m_seasonItems.Count - 1);
        }
    }

    /// <summary>Prepares the screen for <see cref="PopupBase.Open()"/>.</summary>
    public void SetData(Mode mode, CampaignData campaignData, bool forceLockChallengePanel = false)
    {
        m_isStateFrozen = false;
        m_mode = mode;
        m_isChallengePanelLocked = forceLockChallengePanel;
        m_onlyLinearCampaignData = JsonSerializer.Deserialize<CampaignData>(JsonSerializer.Serialize(campaignData, Records.Plain), Records.Plain)!;
        m_onlyLinearCampaignData.items = Array.FindAll(m_onlyLinearCampaignData.items, static item => !item.isChallenge);
        m_style = campaignData.IsHatchlingOffSeason ? Style.HatchlingOffSeason : Style.Season;
        SetupHatchlings(campaignData);
    }

    public override void OnOverlayTapped() { }

    /// <summary>Without the button to close it, it can't be closed either.</summary>
    public override void OnBackButtonPress()
    {
        if (m_currentStyle.m_buttonClose.ActiveSelf)
            base.OnBackButtonPress();
    }

    /// <summary>Each time another kind of campaign, unless a real one is there; the fourth time a quest has just been won.</summary>
    public override void DebugOpen()
    {
        var player = PlayerState.Current;
        if (FirstScreen.IsOnlyLook)
            player.Campaign = null;
        var (room, hatchling, mode) = s_madeUp[World.Slot<DebugWalk>().Counter++ % s_madeUp.Length];
        MadeUpCampaign.Run(room, hatchling);
        SetData(mode, player.Campaign!);
        base.DebugOpen();
    }

    /// <summary>At the main line's end: the challenge quests are unlocked in front of the player.</summary>
    public IEnumerator CoUnlockBonusMode()
    {
        yield return Wait.Seconds(0.5f);
        yield return StartRoutine(m_currentStyle.m_challengePanel.CoUnlock());
    }

    public IEnumerator CoFocusAtActiveQuest()
    {
        yield return null;
        CoFocusAtIndex(ActiveItemIndex);
    }

    public IEnumerator CoFocusAtQuestItem(SeasonQuestItem seasonQuestItem)
    {
        yield return null;
        CoFocusAtIndex(m_seasonItems.IndexOf(seasonQuestItem));
    }

    public void CoFocusAtIndex(int index)
    {
        if (m_seasonItems.ElementAtOrDefault(index) is { } item)
            m_currentStyle.m_scrollRect.Position = CalculateScrollPosition(item);
    }

    public void ScrollToIndex(int index, float scrollTime)
    {
        if (m_seasonItems.ElementAtOrDefault(index) is { } item)
            m_currentStyle.m_scrollRect.ScrollTo(Math.Clamp(CalculateScrollPosition(item), 0, 1), scrollTime).SetEase(Ease.InOutCubic);
    }

    /// <summary>1 is the list's top; the entry comes as far up as the list can go.</summary>
    public float CalculateScrollPosition(ISeasonItem item)
    {
        var scroll = m_currentStyle.m_scrollRect;
        float hidden = scroll.Content.Height - scroll.Rect.Height;
        return hidden > 0 ? 1 - Math.Min(hidden, -item.Object.Rect.OffsetMax.Y) / hidden : 1;
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        UpdateStyle();
        if (m_isStateFrozen)
            return;
        ClearItems();
        m_currentStyle.m_seasonTrackNormal.SetData(
            m_onlyLinearCampaignData, m_mode == Mode.PlayProgress ? SeasonTrack.SeasonTrackMode.PlayProgress : SeasonTrack.SeasonTrackMode.Idle);
        for (int i = 0; i < m_onlyLinearCampaignData.items.Length; i++)
        {
            var entry = SeasonQuestItem.Template.Copy<SeasonQuestItem>(m_currentStyle.m_scrollRect.Content.Object);
            entry.Object.SiblingIndex = i;
            entry.SetData(i, m_mode, m_hatchlingId);
            m_seasonItems.Add(entry);
        }

        m_currentStyle.m_promo?.UpdateView();
        ShowGift();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        if (!m_isStateFrozen)
            StartRoutine(CoFocusAtActiveQuest());
        var challenges = m_currentStyle.m_challengePanel;
        challenges.SetMode(m_isChallengePanelLocked ? ChallengePanel.Mode.Locked : ChallengePanel.Mode.Idle);
        challenges.UpdateView();
        LeagueCycleManager.Instance?.RefreshMonitorRoutines();
    }

    /// <summary>What it begins here goes on while the screen is closed for a moment.</summary>
    protected override void OnExitOpening()
    {
        base.OnExitOpening();
        if (m_mode == Mode.PlayProgress && !m_isStateFrozen)
            PopupManager.Instance!.StartRoutine(CoCompleteQuest());
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        if (m_isStateFrozen || !HasBeenOpen)
            return;
        ClearItems();
        EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
    }

    private void ShowGift()
    {
        var items = m_onlyLinearCampaignData.items;
        int place = m_onlyLinearCampaignData.IsOffSeason ? Array.FindIndex(items, static item => item.hasDecoInGroupGifts) : -1;
        m_currentStyle.m_gift.Object.SetActive(place >= 0);
        if (place < 0)
            return;
        m_currentStyle.m_gift.SetData(items[place], items.ElementAtOrDefault(place + 1), m_mode, place, hasUnclaimedGifts: false);
        m_currentStyle.m_gift.UpdateView();
    }

    private void ClearItems()
    {
        for (int i = m_seasonItems.Count - 1; i >= 0; i--)
            m_seasonItems[i].Object.Remove();
        m_seasonItems.Clear();
    }

    private sealed class DebugWalk
    {
        public int Counter;
    }
}
