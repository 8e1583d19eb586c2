using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>
/// Teaches a booster. Its button is unlocked and circled, then a finger slides from there to the cell where the player shall drop it.
/// It costs nothing meanwhile.
/// </summary>
public abstract class BoosterTutorial : Match3Tutorial
{
    private const float SecondsBeforeText = 1.5f;

    private Tween? m_delayedText;
    private bool m_isShowingWay;

    /// <summary>Bubble and finger go when the next turn begins.</summary>
    protected bool m_hideTutorialOnTurnStart;

    public IntVec2 m_tileToPointAt = new(4, 3);

    protected static GameHUD Hud => GameHUD.Instance!;

    /// <summary>The one that is taught.</summary>
    protected abstract IngameBoosterButton Button { get; }

    /// <summary>A drop on a single cell, or else a move.</summary>
    protected override bool IsOffered(TurnData turn) =>
        turn.forcedMoves is [var cell] ? Button.CanLandOn(cell) : base.IsOffered(turn);

    protected override void OnTurnStarted()
    {
        if (!m_hideTutorialOnTurnStart)
            return;
        HideMoveHint();
        HideOverlay(immediate: false);
        m_hideTutorialOnTurnStart = false;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (m_isShowingWay)
            Button.Used -= OnObeyed;
    }

    protected override void Tick()
    {
        base.Tick();
        if (m_isShowingWay)
            Stage?.IsPointerShown = !Button.IsPlacing;
    }

    protected void PlayDragAnimation()
    {
        m_isShowingWay = true;
        Point(() =>
        {
            if (Level is { m_gridView: { } board })
                Stage?.ShowMove(Button.CalculateVisualCenterInWorldSpace(), board.GetTilePosition(m_tileToPointAt.x, m_tileToPointAt.y, 0));
        });
    }

    protected void StopDragAnimation()
    {
        m_isShowingWay = false;
        HideMoveHint();
    }

    /// <summary>The first step of all: here it is. Whoever taps before the bubble has come gets on without it.</summary>
    protected TutorialState AddIntroduction(TutorialState start, ScreenElement place, string textId, Action? onEnter = null) => start.AddState(
        () =>
        {
            Stage?.IsBelowInterface = false;
            ShowMoveHint();
            HighlightElement(place);
            Button.Unlock(true);
            onEnter?.Invoke();
            Button.IsBoosterTutorial = true;
            BlockMove = true;
            m_delayedText = Object.Delay(SecondsBeforeText, () => TextOnTop(textId, tap: true));
        },
        () => m_delayedText?.Cancel());

    /// <summary>The second: the player drags it to the board.</summary>
    protected void AskForDrop(string textId)
    {
        SetCurrentTurn(1);
        KeepCellFree();
        HighlightElement(ScreenElement.None);
        ShowMoveHint();
        BlockMove = false;
        Button.IsInputDisabled = false;
        TextOnTop(textId);
        Button.Used += OnObeyed;
        PlayDragAnimation();
        Button.HintOverlayEnabled = false;
        Stage?.IsBelowInterface = true;
    }

    /// <summary>Nobody is asked for what has just been done.</summary>
    private void OnObeyed()
    {
        Button.Used -= OnObeyed;
        StopDragAnimation();
        HideOverlay(immediate: false);
    }

    /// <summary>A bird from outside the level may sit on the marked cell. Then the nearest that takes the booster is marked.</summary>
    private void KeepCellFree()
    {
        if (m_currentTurn is not { forcedMoves: [var wanted] } || Button.CanLandOn(wanted))
            return;
        var grid = Level!.Grid!;
        var others = Enumerable.Range(0, grid.Width * grid.Height).Select(i => new IntVec2(i % grid.Width, i / grid.Width)).Where(Button.CanLandOn).ToList();
        if (others.Count == 0)
            return;
        m_tileToPointAt = others.MinBy(cell => Math.Abs(cell.x - wanted.x) + Math.Abs(cell.y - wanted.y));
        m_currentTurn = new TurnData { forcedMoves = [m_tileToPointAt], highlightedTiles = [m_tileToPointAt] };
    }

    protected void Close(bool immediate)
    {
        BoardInput?.SetAllowedByTutorial(-1);
        StopDragAnimation();
        HideOverlay(immediate);
        BlockMove = false;
        End();
    }

    /// <summary>One that comes with a later level says so again when it is touched.</summary>
    protected static void GiveBack(params ReadOnlySpan<IngameBoosterButton> buttons)
    {
        foreach (var button in buttons)
        {
            button.IsInputDisabled = false;
            if (button.m_isAvailable)
                button.Unlock(false);
            else
                button.Lock();
        }
    }

    protected static void TakeAway(params ReadOnlySpan<IngameBoosterButton> buttons)
    {
        foreach (var button in buttons)
        {
            button.HideDontLock();
            button.IsInputDisabled = true;
        }
    }
}
