using System.Collections;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// The celebration of a won level: the moves left become heroes, and all of them take off. A tap cuts it short.
/// </summary>
public sealed class WinningSequence : Component
{
    public const float ExtraDelayBeforeLaunch = 0.5f;

    private const float FinishingSeconds = 0.5f;

    private Routine? m_coSequence;
    private bool m_gridViewCoWinningSequenceStarted;
    private bool m_canSkip;
    private InputHold? m_touches;

    public float m_delayAfterLastCoinWasSpawned = 1.5f;
    public Template? m_particles;

    /// <summary>The player skips the end of the level: heroes appear without their stagger.</summary>
    public static bool IsFastForwarding
    {
        get => World.Current.Slot<Shared>().IsFastForwarding;
        set => World.Current.Slot<Shared>().IsFastForwarding = value;
    }

    public bool IsCompleted { get; set; }

    public bool HasStarted { get; private set; }

    /// <summary>
    /// Called when the last goal's counter reaches zero, and by the level, which knows of the win even when a counter missed
    /// something. The first call counts.
    /// </summary>
    public void StartWinningSequence()
    {
        if (HasStarted)
            return;
        HasStarted = true;
        IsCompleted = false;
        m_coSequence = StartRoutine(Play());
    }

    /// <summary>Ready for another attempt.</summary>
    public void Reset()
    {
        StopAllRoutines();
        m_canSkip = m_gridViewCoWinningSequenceStarted = false;
        HasStarted = IsCompleted = IsFastForwarding = false;
        m_touches?.Dispose();
    }

    public void Skip()
    {
        if (!m_canSkip)
            return;
        IsFastForwarding = true;
        m_canSkip = false;
        m_coSequence?.Stop();
        StartRoutine(Finish());
    }

    protected override void OnCreate()
    {
        Reset();
        EventManager.ConnectFor(this, Events.ClickAnywhereOnScreen, Skip);
    }

    /// <summary>The level can be left at any moment, and the next one needs its touches.</summary>
    protected override void OnDestroyed() => m_touches?.Dispose();

    private IEnumerator Play()
    {
        var popups = PopupManager.Instance;
        var level = LevelManager.Instance!;
        m_touches = new InputHold();
        while (!level.m_gridView.IsCheering || level.m_gridView.GlintSpawing)
            yield return null;

        IsFastForwarding = false;
        level.BeginParty();
        if (popups?.GetPopup<PopupLevelSplashYouWin>() is { } splash)
        {
            splash.Open();
            yield return Wait.UntilOrTimeout(() => !splash.IsClosed, 2, "the splash of a won level to open");
            while (!splash.IsClosed)
                yield return null;
        }

        m_canSkip = true;
        if (popups is { DebugPanelIsAutoInput: true })
        {
            Skip();
            yield break;
        }

        GameHUD.Instance?.ShowTapToSkipLevelEndAnimation(true);
        yield return Wait.Seconds(m_delayAfterLastCoinWasSpawned);
        if (GameHUD.Instance?.m_turnsPanel is { } turns)
            yield return turns.CoConvertTurnsToCoins();
        yield return Wait.Seconds(ExtraDelayBeforeLaunch);
        m_particles?.Copy();
        AudioWrapper.Instance.PostEvent("ui_levelcompleted_transition");
        m_gridViewCoWinningSequenceStarted = true;
        yield return level.m_gridView.CoWinningSequence();
        m_canSkip = false;
        yield return Finish();
    }

    private IEnumerator Finish()
    {
        var level = LevelManager.Instance!;
        // There is nothing to skip any more, whether the player has done it or not.
        GameHUD.Instance?.ShowTapToSkipLevelEndAnimation(false);
        GameHUD.Instance?.m_turnsPanel?.FastForwardExtraTurnsToHeroes();
        AudioWrapper.Instance.PostEvent("ui_levelcompleted_transitionclouds");
        GameHUD.Instance?.m_match3Camera?.StartWinningSequence();
        level.m_gridView.FastForwardWinningSequence();
        if (!m_gridViewCoWinningSequenceStarted)
            level.m_gridView.StartRoutine(level.m_gridView.CoWinningSequence());
        yield return Wait.Seconds(FinishingSeconds);
        IsCompleted = true;
        m_touches?.Dispose();
        m_gridViewCoWinningSequenceStarted = false;
    }

    private sealed class Shared
    {
        public bool IsFastForwarding;
    }
}
