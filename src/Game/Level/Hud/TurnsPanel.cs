using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// The moves left. It counts by itself, since the rules book a move only at the end of its turn. Moves of a gift are counted up
/// before the player's eyes and keep a colour of their own until they are played.
/// </summary>
public sealed partial class TurnsPanel : Component
{
    private const int LastTurns = 5;
    private const float SecondsUntilNumber = 0.25f;
    private const float ShareUntilGiftNumber = 0.3f;

    private int m_internalTurnCount;
    private int m_lastShownCount;
    private bool m_isRestarted;

    private static int TurnsLeft => LevelManager.Instance?.TurnsLeft ?? 0;

    public int GetLevelGiftTurns() => LevelManager.Instance?.LevelGift?.GetExtraMoves() ?? 0;

    /// <summary>Moves from the board have arrived here.</summary>
    public void AddMoves(int amount)
    {
        m_internalTurnCount += amount;
        m_lastShownCount = m_internalTurnCount;
        Write(m_internalTurnCount);
        UpdateTurnCounterColor();
        EventManager.SendSimpleEvent(Events.ShowPauseButton);
        EventManager.SendSimpleEvent(Events.RefreshPauseButton);
    }

    /// <summary>Takes over what the rules say.</summary>
    public void ForceSyncTurnsCount()
    {
        if (m_internalTurnCount == TurnsLeft)
            return;
        Log.Error($"TurnsPanel :: m_internalTurnCount is out of sync :: {m_internalTurnCount} {TurnsLeft} ");
        Log.Error("TurnsPanel :: m_internalTurnCount is out of sync :: " + GameManager.Instance?.CurrentLevelName);
        m_internalTurnCount = TurnsLeft;
    }

    public void UpdateTurnCounterColor()
    {
        bool isGift = LevelManager.Instance is { LevelGift: not null } level && level.TurnCounter < GetLevelGiftTurns();
        Wear(isGift ? m_giftColor : m_internalTurnCount > LastTurns ? m_defaultColor : m_lastColor);
    }

    protected override void OnFirstRun()
    {
        m_defaultColor = Counter.OutlineColor;
        EventManager.ConnectFor(this, Events.ExtraTurnsPurchased, OnTurnsPurchased);
        EventManager.ConnectFor(this, Events.TurnStarted, OnTurnStarted);
        EventManager.ConnectFor(this, Events.LevelRestarted, OnRestarted);
        StartRoutine(UpdateTurns(isStart: true));
    }

    /// <summary>An attempt tells of its start too, before its first move; on a slow machine that can be later than this panel.</summary>
    private void OnTurnStarted()
    {
        if (LevelManager.Instance is { TurnCounter: > 0 })
            m_internalTurnCount--;
        else
            m_internalTurnCount = m_isRestarted ? TurnsLeft - GetLevelGiftTurns() : TurnsLeft;
    }

    private void OnTurnsPurchased()
    {
        m_internalTurnCount = TurnsLeft;
        m_counterAnimation.Play(Backward);
    }

    private void OnRestarted()
    {
        m_internalTurnCount = TurnsLeft - GetLevelGiftTurns();
        m_isRestarted = true;
        m_areHeroesStarted = false;
        m_counterAnimation.Play(Rest);
        StopAllRoutines();
        StartRoutine(UpdateTurns(isStart: false));
    }

    private IEnumerator UpdateTurns(bool isStart)
    {
        yield return null;
        m_isRestarted = true;
        m_lastShownCount = 0;
        while (true)
        {
            if (LevelManager.Instance == null)
            {
                yield return null;
            }
            else if (m_isRestarted)
            {
                int gift = GetLevelGiftTurns();
                int all = TurnsLeft;
                m_internalTurnCount = all - gift;
                Write(m_internalTurnCount);
                Wear(m_defaultColor);
                yield return CountGift(isStart);
                m_isRestarted = false;
                // A quick player may have begun a move meanwhile, which the rules book only at its end.
                m_internalTurnCount += gift;
                m_lastShownCount = gift == 0 ? m_internalTurnCount - 1 : all;
            }
            else if (m_lastShownCount != m_internalTurnCount)
            {
                m_lastShownCount = m_internalTurnCount;
                m_counterAnimation.Play(Forward);
                if (m_lastShownCount <= LastTurns)
                    m_fiveTurnsAnimation.Play(Highlight);
                yield return Wait.Seconds(SecondsUntilNumber);
                Write(m_lastShownCount);
                UpdateTurnCounterColor();
                yield return null;
            }
            else
            {
                yield return null;
            }
        }
    }

    private IEnumerator CountGift(bool isStart)
    {
        int gift = GetLevelGiftTurns();
        if (gift == 0)
            yield break;
        if (isStart && PopupManager.Instance is { Transition.IsActive: true })
            yield return RoutineUtils.WaitForSimpleEvent(Events.InGameTransitionFinished);
        float untilNumber = m_counterAnimation.LengthOf(Backward) * ShareUntilGiftNumber;
        for (int i = 1; i <= gift; i++)
        {
            m_counterAnimation.Play(Backward);
            yield return Wait.Seconds(untilNumber);
            Write(TurnsLeft + i - gift);
            Wear(m_giftColor);
            while (m_counterAnimation.GetState() == Backward)
                yield return null;
        }
    }
}
