using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Level;

/// <summary>
/// No moves are left, or the player wants to leave: go on with some more, go back, or give up. It shows how little was missing, and what
/// would be lost.
/// </summary>
public sealed partial class PopupOutOfTurns : PopupBase
{
    private const string VideosInARow = "keyConsecutiveMoreTurnsFromAds";

    private GameConfig.ExtraTurnsInfo? m_extraTurnsInfo;
    private Action? m_onRestartWithMoreTurns;
    private Action? m_onRestartWithMoreTurnsFromAds;
    private Action? m_onGiveUp;
    private Action? m_onKeepPlaying;
    private string m_forceFailReasonTID = "";
    private string m_titleTID = "";
    private bool m_isGiveUp;
    private bool m_isFreeMode;
    private bool m_isEventOver;
    private Mode m_mode;
    private CounterHold? m_counters;

    public enum Mode
    {
        Buy = 0,
        WatchAds = 1,
    }

    /// <summary>A purchase, a video or the way out runs; no button does anything meanwhile.</summary>
    public bool ActionInProgress { get; set; }

    private static GameManager? Game => GameManager.Instance;

    private static int ContinuesBought => LevelManager.Instance?.NumberOfPlusMovesUsed ?? 0;

    private Memory Last => World.Slot<Memory>();

    /// <summary>The next opening offers the same as this one.</summary>
    public static void DisableModeUpdate() => World.Current.Slot<Memory>().CanUpdateMode = false;

    /// <summary>
    /// Without an offer the player can only go back, if there is a way, or give up; with a reason for the failure there is nothing to
    /// decide.
    /// </summary>
    public void Open(GameConfig.ExtraTurnsInfo? offer, Action? onRestartWithMoreTurns, Action? onRestartWithMoreTurnsFromAds,
        Action? onGiveUp, Action? onKeepPlaying, string forceFailReasonTID = "")
    {
        (m_extraTurnsInfo, m_onRestartWithMoreTurns, m_onRestartWithMoreTurnsFromAds) = (offer, onRestartWithMoreTurns, onRestartWithMoreTurnsFromAds);
        (m_onGiveUp, m_onKeepPlaying, m_forceFailReasonTID) = (onGiveUp, onKeepPlaying, forceFailReasonTID);
        m_isGiveUp = offer == null;
        if (offer != null)
        {
            m_isFreeMode = Game is { } game && LevelManager.Instance != null
                && game.m_currentLevelIndex < GameConfig.FreeExtraTurnsLevel && ContinuesBought < GameConfig.FreeExtraTurnsCount;
            ShowOffer(offer);
            if (Last.CanUpdateMode)
                UpdateMode();
            else
                m_mode = Last.Mode;
            Last.CanUpdateMode = true;
        }

        CollectStakes();
        Open();
    }

    public void UpdateMode()
    {
        var prefs = UserPrefs.Instance;
        int shown = prefs?.GetInt(VideosInARow) ?? 0;
        m_mode = Mode.Buy;
        if (GameConfig.ExtraTurnsFromAds is not { } videos)
        {
            Log.Error("PopupOutOfTurns :: extraTurnsConfig is null");
        }
        else if (ContinuesBought == 0 && Hatch.IsOnline && Hatch.Services is { } services && services.IsAdsReady(HatchServices.PlacementVideoRewardExtraTurns)
            && GameProgress.Instance?.LastLevelIndex >= videos.unlockLevel - 1 && shown < videos.consecutiveMoreTurnsFromAds)
        {
            m_mode = Mode.WatchAds;
            services.Ads?.TrackEvent(HatchServices.PlacementVideoRewardExtraTurns, Lumet.Ads.EventType.Available);
        }

        prefs?.SetInt(VideosInARow, m_mode == Mode.WatchAds ? shown + 1 : 0);
        Last.Mode = m_mode;
    }

    /// <summary>Another attempt begins: videos in a row are counted anew.</summary>
    public static void Reset() => UserPrefs.Instance?.SetInt(VideosInARow, 0);

    /// <summary>The way out is a decision, never a slip beside the panel.</summary>
    public override void OnOverlayTapped() { }

    public override void DebugOpen()
    {
        var offer = GameConfig.ExtraTurnsProducts() is [_, var second, ..] ? second : new GameConfig.ExtraTurnsInfo { turnsCount = 5, priceHardCoins = 10 };
        Open(offer, static () => { }, static () => { }, static () => { }, null);
        ShowPackForDebug();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.InventoryUpdate, () => m_hasShownGems = false);
    }

    protected override void Tick()
    {
        base.Tick();
        ShowLateGems();
        // It may have stood open for a night.
        if (IsOpened && !m_isEventOver && Game is { Road.IsOver: true })
            ShowObjectives();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_titleController.Refresh();
        m_closeButton.Object.SetActive(true);
        ShowObjectives();
        ShowStakes();
        if (m_forceFailReasonTID.Length > 0)
        {
            m_titleTID = "TID_TITLE_LEVEL_FAILED";
            m_closeButton.Object.SetActive(false);
            ShowPages(null, null);
            PopupManager.Instance!.StartRoutine(CoShowLevelFailAndAutoClose());
        }
        else if (m_isGiveUp)
        {
            m_titleTID = "TID_TITLE_DONT_GIVE_UP";
            m_closeButton.Object.SetActive(false);
            ShowPages(m_loseItemCount < 1 ? m_objectivePage : m_losePage, m_giveUpButtonPage);
        }
        else
        {
            m_titleTID = "TID_TITLE_OUT_OF_MOVES";
            ShowPages(m_objectivePage, m_outOfMovesButtonPage);
            ShowWaysOn();
        }

        UpdateText();
    }

    protected override void OnPopupObjectEnabled() => UpdateShopItem();

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        AudioWrapper.Instance.PostEvent("ui_outofmoves");
        SoundSystem.Instance?.AddPreset(SoundSystem.MixerEvent, "Thinking");
        var popups = PopupManager.Instance!;
        popups.PushStatusBar();
        m_counters = StatusBar?.HoldCounters();
        if (m_isGiveUp || m_forceFailReasonTID.Length > 0)
        {
            popups.HideStatusBar();
        }
        else
        {
            popups.ShowStatusBar();
            popups.BringStatusBarToFront();
            StatusBar?.PresetMinimal();
        }

        StatusBar?.UpdateWithoutAnimation(forceUpdate: true);
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        if (PopupManager.Instance is { DebugPanelIsAutoInput: true })
            ChooseForTester();
        GameAnalytics.ShopOpened("level_end", m_mode == Mode.WatchAds ? "more_moves_ad" : "more_moves_hc");
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        SoundSystem.Instance?.RemovePreset(SoundSystem.MixerEvent, "Thinking");
        PopupManager.Instance!.PopStatusBar();
        m_counters?.Dispose();
    }

    private static IslandStatusBar? StatusBar => PopupManager.Instance?.Companion<IslandStatusBar>();

    /// <summary>Who plays by itself goes on as long as it can pay.</summary>
    private void ChooseForTester()
    {
        if (m_isFreeMode || Inventory.Instance?.GetHardCoins() >= Price)
            OnGetMoreTurns();
        else
            StartRoutine(GiveUpForTester());
    }

    private IEnumerator GiveUpForTester()
    {
        while (IsOpened && !ActionInProgress)
        {
            StepOut();
            yield return null;
        }
    }

    /// <summary>What the popup remembers from one opening to the next.</summary>
    private sealed class Memory
    {
        public bool CanUpdateMode = true;
        public Mode Mode;
    }
}
