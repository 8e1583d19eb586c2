using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>The card in the sand: shells open its cells, shapes open chests, and when all are won a wave washes it clean.</summary>
public sealed partial class PopupMiniEventBingo : PopupMinievent
{
    public const string Host = "ch1_h2_dotty";

    /// <summary>As an outfit: whatever the host of this event wears for it.</summary>
    public const int HostsOwnOutfit = -2;

    private const int HostOutfit = 5;
    private const float TalkSeconds = 4;
    private const float CelebrationSeconds = 2;
    private const int SecondsUntilReminder = 5;

    private readonly List<BingoReward> m_bingoRewards = [];
    private readonly List<BingoReward> m_claimableRewards = [];

    private string m_hatchlingId = "";
    private int m_outfitIndex = -1;
    private int m_tokenCount;
    private int m_tooltipTimer;
    private bool m_isShellBusy;
    private Routine? m_reminder;
    private Tween? m_silence;

    public bool DisableClosing { get; private set; }

    /// <summary>From the tap on the shell until the server has answered.</summary>
    public bool ActionInProgress { get; private set; }

    private static bool IsBingoRunning => MiniEventManager.Instance is { IsBingoRunning: true };

    private static BingoLogic? Logic => MiniEventManager.Instance?.BingoLogic;

    private static PopupManager Popups => PopupManager.Instance!;

    public void Open(string hatchlingId, int outfitIndex, bool showTutorial)
    {
        AudioWrapper.Instance.PostEvent("ui_menuopen_sparkle");
        (m_hatchlingId, m_outfitIndex) = (hatchlingId, outfitIndex < -1 && hatchlingId == Host ? HostOutfit : outfitIndex);
        Open();
        m_tokenCount = BingoLogic.TokenCount;
        if (showTutorial)
            Welcome();
        else if (m_claimableRewards.Count == 0)
            Remind();
    }

    /// <summary>With a card half open.</summary>
    public override void DebugOpen()
    {
        MadeUpEvents.Run(MadeUpBingo.Make());
        Open(Host, HostsOwnOutfit, showTutorial: false);
    }

    public void UpdateTokenCounter()
    {
        if (IsBingoRunning)
        {
            m_tokenCount = BingoLogic.TokenCount;
            m_tokenCounter.Text = m_tokenCount.ToString(CultureInfo.InvariantCulture);
            m_buyMoreToken.SetActive(m_tokenCount == 0);
        }
        else
        {
            m_counterPanel.SetActive(false);
        }

        if (!m_isShellBusy)
            m_shell.Play(IsBingoRunning && m_tokenCount > 0 ? "SeasShellReadytoOpen" : "SeasShellClosed");
    }

    /// <summary>The shell was tapped.</summary>
    public void OpenBingoSlot()
    {
        if (ActionInProgress)
            return;
        CloseTutorial();
        m_tooltipTimer = 0;
        if (!Connection.Check())
            return;
        if (!IsBingoRunning)
        {
            StopReminder();
            if (m_hatchling.Object.IsActive)
                HostessTalk("TID_EVENT_END", isLookingDown: false, TalkSeconds);
            m_bottomText.SetText("TID_EVENT_FINISHED");
        }
        else if (m_tokenCount < 1)
        {
            GameAnalytics.ShopOpened("bingo", "bingo_shop");
            Popups.GetPopup<PopupBuyBingoBall>()?.Open();
        }
        else if (!IsClosing)
        {
            StartRoutine(CoAskForCell());
        }
    }

    public void HostessTalk(string textId, bool isLookingDown, float seconds)
    {
        AudioWrapper.Instance.PostEvent("hatchling_cheer");
        m_tooltipText.TooltipTID = textId;
        m_tooltipText.UpdateTooltip();
        m_tooltipText.OpenTooltip();
        m_hatchling.SetAnimation(0, "TALK", false);
        m_hatchling.SkeletonGraphic.AddAnimation(0, isLookingDown ? "LOOK_DOWN" : "LOOP_IDLE", true);
        m_silence?.Cancel();
        if (seconds <= 0)
            return;
        m_silence = Object.Delay(seconds, () =>
        {
            m_tooltipText.CloseTooltip();
            m_hatchling.Idle();
        });
    }

    /// <summary>Shows the card as the event's record has it now.</summary>
    public void RestartBingo()
    {
        m_bingoGrid.DestroyGrid();
        RemoveRewards();
        Init();
    }

    public override void OnBackButtonPress()
    {
        if (CanLeave)
            base.OnBackButtonPress();
    }

    public override void OnCloseButtonPressed()
    {
        if (CanLeave)
            base.OnCloseButtonPressed();
    }

    public override void OnOverlayTapped()
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.InventoryUpdate, () =>
        {
            if (IsOpening || IsOpened)
                UpdateTokenCounter();
        });
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        Init();
        Popups.StatusBar.PushState();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        Popups.StatusBar.PopState();
    }

    protected override void OnEnterClosed()
    {
        DisableClosing = false;
        base.OnEnterClosed();
        StopReminder();
    }

    protected override void Tick()
    {
        base.Tick();
        m_buttonClose.SetActive(!DisableClosing);
        // Its lesson has no other way out. Without a shell to open, it only leads to the shop.
        m_shellButton.IsMain = DisableClosing || IsBingoRunning && m_tokenCount > 0;
    }

    private bool CanLeave => !DisableClosing && !Popups.IsGlobalInputBlocked;

    private void Init()
    {
        foreach (var hidden in (SceneObject[])[m_ball, m_bingoSign, m_loadingSpinner, m_fingerPointer.Object])
            hidden.SetActive(false);
        m_tooltipText.CloseTooltip();
        UpdateTokenCounter();
        Dress();
        if (Logic is { } logic)
            ShowCard(logic);
        else
            Log.Error("No bingo logic when opening bingo event.");
        ShowTeamButtons();
        m_bingoTitle.SetText(Logic is { IsSocial: true } ? "TID_SB_TITLE" : "TID_BINGO_TITLE");
        m_bottomText.SetText(IsBingoRunning ? "TID_BINGO_CALL_TO_ACTION_EVENT_POPUP" : "TID_EVENT_FINISHED");
    }

    private void Dress()
    {
        var data = IslandData.Instance!;
        var host = (m_hatchlingId.Length > 0 ? data.GetHatchlingInfo(m_hatchlingId) : null) ?? data.GetHatchlingInfo(0);
        m_hatchling.SetHatchling(host, m_outfitIndex < 0 ? "" : host.outfits.ElementAtOrDefault(m_outfitIndex)?.outfitId ?? "");
        m_hatchling.Idle();
    }

    private void ShowCard(BingoLogic logic)
    {
        m_bingoGrid.SpawnGrid();
        if (!IsBingoRunning)
        {
            m_hatchling.Object.SetActive(false);
            m_shell.Play("SeasShellOpen");
            StopReminder();
            return;
        }

        for (int entry = 0; entry < logic.RewardLength; entry++)
        {
            var reward = BingoReward.Template.Copy<BingoReward>(m_rewardRow);
            reward.SetupPattern(logic.RewardPattern(entry));
            reward.ShowChest(entry);
            reward.SetRewards(logic.RewardPrizes(entry));
            m_bingoRewards.Add(reward);
        }

        CheckPattern();
    }

    private void RemoveRewards()
    {
        foreach (var reward in m_bingoRewards)
            reward.Object.Remove();
        m_bingoRewards.Clear();
        m_claimableRewards.Clear();
    }

    /// <summary>Marks what is won, and goes to fetch what can be. Answers whether there is something.</summary>
    private bool CheckPattern()
    {
        if (Logic is not { } logic)
            return false;
        foreach (var reward in m_bingoRewards)
        {
            bool isClaimed = logic.IsClaimed(reward.Pattern);
            if (!isClaimed && logic.CanClaim(reward.Pattern))
                m_claimableRewards.Add(reward);
            reward.ShowTick(isClaimed);
            reward.SetChestState(isClaimed ? "Open" : "NoAnimation", !isClaimed);
        }

        if (m_claimableRewards.Count > 0)
            StartRoutine(CoClaimReward());
        return m_claimableRewards.Count > 0;
    }

    private void CloseTutorial()
    {
        DisableClosing = false;
        m_tooltipText.CloseTooltip();
        m_fingerPointer.Object.SetActive(false);
        if (m_reminder == null)
            Remind();
    }

    private void Remind()
    {
        m_reminder?.Stop();
        m_reminder = StartRoutine(CoEncourageTooltip());
    }

    private void StopReminder()
    {
        m_reminder?.Stop();
        m_fingerPointer.Object.SetActive(false);
    }

    private void PointAtShell()
    {
        m_fingerPointer.Object.SetActive(true);
        m_fingerPointer.SetTrigger("PointRight");
    }

    /// <summary>Speaks once when nobody has touched the shell for a while.</summary>
    private IEnumerator CoEncourageTooltip()
    {
        do
        {
            if (m_tooltipTimer++ == SecondsUntilReminder)
            {
                HostessTalk(m_tokenCount > 0 ? "TID_TOOLTIP_OPEN_BINGO" : "TID_BINGO_TUTORIAL_HATCHLING_BUY_SEASHELLS", isLookingDown: true, TalkSeconds);
                if (m_tokenCount > 0)
                    PointAtShell();
            }

            yield return Wait.Seconds(1);
        }
        while (IsBingoRunning);
    }

    /// <summary>Two sentences, then the first shell flies in, and only a tap on it leads on.</summary>
    private void Welcome()
    {
        DisableClosing = true;
        m_shell.Object.SetActive(false);
        m_counterPanel.SetActive(false);
        // The speaker stands before it, where the shell will lie: the host is on the other side.
        m_bottomText.Object.SetActive(false);
        var speaker = Popups.GetPopup<PopupIslandTutorial>()!;
        speaker.SetCharacterSide(PopupIslandTutorial.Layout.Right);
        speaker.IsCloseOnTap = false;
        bool isFirst = true;
        speaker.Open(Localizer.Localize("TID_BINGO_TUTORIAL_1"), GoOn, null, blockClicks: true, showTapToContinue: true, invisibleOverlay: true);

        void GoOn()
        {
            if (!isFirst)
            {
                speaker.Close();
                m_bottomText.Object.SetActive(true);
                StartRoutine(CoTutorialFlow());
            }
            else
            {
                speaker.SetText(Localizer.Localize("TID_BINGO_TUTORIAL_2"), showTapToContinue: true);
            }

            isFirst = false;
        }
    }

    private IEnumerator CoTutorialFlow()
    {
        using (new InputHold())
        {
            m_tutorialFlyingShell.m_receivedEvent = () =>
            {
                m_shell.Object.SetActive(true);
                m_counterPanel.SetActive(true);
                m_shell.Play("SeasShellClosed");
            };
            m_tutorialFlyingShell.Play();
            yield return Wait.Seconds(m_tutorialFlyingShell.FlyTime + 0.8f);
            m_shell.Play("SeasShellReadytoOpen");
        }

        HostessTalk("TID_BINGO_TUTORIAL_3", isLookingDown: true, TalkSeconds);
        PointAtShell();
    }
}
