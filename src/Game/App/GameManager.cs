using System.Collections;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.App;

/// <summary>
/// The flow of the game from screen to screen. It lives for the whole run, so it also holds what a level leaves for the island.
/// </summary>
public sealed partial class GameManager : SceneSingleton<GameManager, SingletonPolicyDontDestroy>
{
    public const string BootScene = "Bootstrap";

    private static readonly string[] s_placementsToHide =
    [
        HatchServices.PlacementNewsFeed, HatchServices.PlacementCrossPromo, HatchServices.PlacementFanShop,
        HatchServices.PlacementPortfolioPromo, HatchServices.PlacementPauseMenuPromo, HatchServices.PlacementInterstitial,
        HatchServices.PlacementInterstitialSurvey, HatchServices.PlacementInterstitialRewarded, HatchServices.PlacementVideoRewardGacha,
        HatchServices.PlacementVideoRewardExtraTurns, HatchServices.PlacementVideoSeasonAdsGacha,
    ];

    /// <summary>When the game was minimised, by the server's clock; 0 before the first time.</summary>
    private long m_gamePaused;

    /// <summary>Cleared while a flow runs that a new start would cut off.</summary>
    public bool AllowRebooting { get; set; } = true;

    /// <summary>Game time runs at this pace whenever nothing else sets it.</summary>
    public float DefaultTimeScale { get; set; } = 1;

    /// <summary>Seconds from the program's start to the island's first frame.</summary>
    public float GameLoadingTime { get; set; }

    public bool IsInGame => Level.LevelManager.Instance != null;

    /// <summary>The first levels cost no lives.</summary>
    public bool IsLivesEnabled => (GameProgress.Instance?.LastLevelIndex ?? 0) >= GameConfig.Data.livesEnabledAtLevel;

    /// <summary>Begins anew with the first scene; the managers stay.</summary>
    public void RebootGame()
    {
        UndoStart();
        EventManager.SendSimpleEvent(Events.GameManagerRebooting);
        StartRoutine(Reboot());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Levels.ResetTag();
        int room = GetRoomIndexForSceneName(World.Scenes.Active.Name);
        if (room >= 0)
            RoomIndex = room;
    }

    protected override void OnFirstRun()
    {
        Levels.LoadLocalLevelsData(seedsOnly: false);
        Hatch.Services?.onLogin += OnLogin;
        GameClient.OnPlayerStatusUpdate += OnPlayerStatus;
        EventManager.Connect<PlayerInputEvent>(OnPlayerInputEvent);
        EventManager.Connect(Events.UserChanged, OnUserChanged);
        GameProgress.Instance?.ResetNewsfeedAutoOpens();
        UndoNotedStart();
        BookNotedWin();
        // The program may have been asked for another level.
        if (m_currentLevel == null && !IsLevelStartedByMe)
            PrepareLevelToStart(isSafetyNetEnabled: true);
    }

    protected override void OnDestroyed()
    {
        EventManager.Disconnect<PlayerInputEvent>(OnPlayerInputEvent);
        base.OnDestroyed();
    }

    protected override void OnApplicationPause(bool paused)
    {
        GameProgress.Instance?.ResetNewsfeedAutoOpens();
        if (AudioManager.Instance is { } audio)
        {
            if (paused)
                AudioWrapper.Instance.PauseMusic();
            audio.Object.SetActive(!paused);
            if (!paused)
                AudioWrapper.Instance.ResumeMusic();
        }

        long now = (GameProgress.Instance?.ServerUtcNow ?? World.Time.UtcNow).Ticks;
        if (paused)
            m_gamePaused = now;
        else if (m_gamePaused != 0)
            RebootAfter(TimeSpan.FromTicks(now - m_gamePaused).TotalMinutes);
    }

    protected override void OnApplicationQuit()
    {
        BookNotedWin(skipPlayerStatusUpdate: true);
        UndoStart();
        UserPrefs.Instance?.Save();
    }

    private void RebootAfter(double minutes)
    {
        int limit = GameConfig.Data.rebootAfterMinutes;
        if (limit <= 0 || minutes <= limit || !AllowRebooting)
            return;
        GameAnalytics.Send("game_rebooted", new Dictionary<string, string> { ["suspended_in_minutes"] = Math.Round(minutes, MidpointRounding.AwayFromZero).ToString("0") });
        RebootGame();
    }

    private IEnumerator Reboot()
    {
        using var touches = new InputHold();
        yield return null;
        AudioWrapper.Instance.StopMusic();
        if (PopupManager.Instance is { } popups)
        {
            // One that still slides in wouldn't close, and would keep the title waiting.
            while (popups.IsAnyPopupOpening)
                yield return null;
            popups.CloseAllPopups();
            popups.ResetFastForwardController();
            Level.WinningSequence.IsFastForwarding = false;
            InputHold.ReleaseAll();
        }

        foreach (string placement in s_placementsToHide)
            Hatch.Services?.HideAds(placement);
        World.Scenes.Load(BootScene);
    }

    private void OnLogin()
    {
        if (Hatch.Services is not { IsLoggedIn: true } services)
            return;
        if (!IsPeakLeagueActive)
        {
            Levels.LoadLocalLevelsData(seedsOnly: false);
            Levels.LoadLevelsDataFromAssets(TellWriteError);
        }

        if (IsInGame)
            return;
        if (services.WasUserChanged)
            DelayedPrepareLevelToStart();
        else
            Road.Prepare(isSafetyNetEnabled: true);
    }

    private void OnPlayerStatus(PlayerStatusResponse status)
    {
        if (IslandMenus.Instance != null && NeedDownloadContentForLevelIndex(status.lastLevelIndex))
            GoToDownloadContentScene(null);
        m_catchingUp?.Stop();
        m_catchingUp = StartRoutine(CatchUpWithProgress());
    }

    private static void TellWriteError(bool isLoaded, bool isWriteError)
    {
        if (isWriteError)
        {
            PopupManager.Instance?.GetPopup<PopupGenericError>()?.Open(
                "TID_DISC_WRITE_ERROR_DESCRIPTION_1", "TID_DISC_WRITE_ERROR_TITLE", showCustomerId: true);
        }
    }
}
