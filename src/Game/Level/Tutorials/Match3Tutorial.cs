using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// Teaches one thing in a level, on its board: a chain of steps, each with a sentence and a finger that shows a move. Meanwhile it
/// decides what may be touched. It goes on when the board has come to rest, or at a tap while it blocks all moves.
/// </summary>
public partial class Match3Tutorial : Component
{
    /// <summary>By which the next attempt finds the lesson of the last one.</summary>
    public const string LessonTag = "Match3Tutorial";

    public string m_tutorialIdForAnalytics = "m1";

    /// <summary>What lies beside the board can be touched, whatever the turn's record says.</summary>
    public bool m_isOutsideInputAllowed;

    /// <summary>The plain chain speaks at the top instead of by the bird at the lower edge.</summary>
    public bool m_useTopLayout;

    /// <summary>One for each turn.</summary>
    public TurnData[]? turns;

    public TurnData? m_currentTurn;

    private TutorialState? m_currentState;
    private bool m_sendTutorialEnd;

    /// <summary>No move and no booster; a tap anywhere leads on.</summary>
    public bool BlockMove { get; protected set; }

    /// <summary>The next step doesn't light the cells of its turn.</summary>
    public bool BlockHighlight { get; protected set; }

    public bool IsOutsideInputAllowed => m_isOutsideInputAllowed;

    public bool IsOver => m_currentTurn == null && m_currentOverlay == null;

    public bool IsForcedMoveActive => m_currentTurn is { HasForcedMoves: true } turn && IsOffered(turn);

    protected static LevelManager? Level => LevelManager.Instance;

    protected static GridInput? BoardInput => Level?.Get<GridInput>();

    protected static Match3TutorialUI? Stage => Match3TutorialUI.Instance;

    /// <summary>A bird from an event may sit where the lesson wants a match: then its cells are only lit, and every move counts.</summary>
    public bool IsAllowedByTutorial(IntVec2 cell) =>
        !BlockMove && (m_currentTurn is not { } turn || turn.IsMoveAllowed(cell) || !IsOffered(turn));

    /// <summary>The board as a whole is dimmed instead of its pieces.</summary>
    public virtual bool IsHighlightedByTutorial(IntVec2 cell) => true;

    /// <summary>By itself, a lesson says one sentence and shows one move for each turn.</summary>
    public virtual void Construct()
    {
        var first = new TutorialState();
        var last = first;
        foreach (var _ in turns ?? [])
        {
            last = last.AddState(() =>
            {
                string text = m_currentTurn?.m_overlayText ?? "";
                if (m_useTopLayout)
                    TextOnTop(text);
                else
                    Say(text);
                ShowMoveHint();
            });
        }

        SetCurrentState(first);
    }

    public void SetCurrentTurn(int index) => m_currentTurn = index < turns?.Length ? turns[index] : null;

    public void SetCurrentState(TutorialState state)
    {
        m_currentState?.onExit?.Invoke();
        m_currentState = state;
        if (state.onEnter is { } enter)
        {
            LevelAnalytics.TutorialStep($"{m_tutorialIdForAnalytics}_{Level?.TurnCounter ?? 0}");
            enter();
        }

        if (!BlockHighlight)
            HighlightAllowedTiles();
    }

    public void Advance()
    {
        if (m_currentState?.transitions.Find(static transition => transition.condition == null) is { } next)
            SetCurrentState(next.to);
        EventManager.SendSimpleEvent(Events.RefreshPauseButton);
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.GridViewAnimationCompleted, OnGridViewAnimationCompleted);
        EventManager.ConnectFor(this, Events.TurnStarted, OnTurnStarted);
        EventManager.ConnectFor(this, Events.GridInputMoveApplied, OnMoveApplied);
        EventManager.ConnectFor(this, Events.RunTutorialStateSpecialFunctionality, OnRunTutorialStateSpecialFunctionality);
        World.Screen.Resized += PointAgain;
    }

    protected override void OnDestroyed()
    {
        World.Screen.Resized -= PointAgain;
        if (m_sendTutorialEnd)
            LevelAnalytics.TutorialStep(m_tutorialIdForAnalytics + "_end");
        m_currentOverlay?.Close();
        m_currentOverlay = null;
        Forget();
    }

    protected override void Tick()
    {
        if (BlockMove && World.Input.IsPressed && PopupManager.Instance is not { IsAnyOverlayOpen: true })
            Advance();
        if (m_currentState?.transitions.Find(static transition => transition.condition?.Invoke() == true) is { } next)
            SetCurrentState(next.to);
    }

    protected virtual void OnGridViewAnimationCompleted()
    {
        if (Level?.m_gameLogic is { IsGameCompleted: true } or { IsGameFailed: true })
        {
            End();
            return;
        }

        BoardInput?.SetAllowedByTutorial(AllDirections);
        SetCurrentTurn(Level?.TurnCounter ?? 0);
        Advance();
    }

    protected virtual void OnMoveApplied()
    {
        HideOverlay(immediate: false);
        HideMoveHint();
    }

    protected virtual void OnTurnStarted() { }

    protected virtual void OnRunTutorialStateSpecialFunctionality() { }

    /// <summary>
    /// The board would take the move, or the booster, that the record asks for. Only then may it keep the player from everything else.
    /// </summary>
    protected virtual bool IsOffered(TurnData turn) =>
        turn.forcedMoves is not [var from, var to, ..] || Level?.m_gameLogic is { } rules && Offers(rules, from, to - from);

    /// <summary>Steps that follow each other; an absent one only waits.</summary>
    protected void Teach(params ReadOnlySpan<Action?> steps)
    {
        var first = new TutorialState();
        var last = first;
        foreach (var enter in steps)
            last = last.AddState(enter);
        SetCurrentState(first);
    }

    /// <summary>Nothing is pointed at, said or blocked any more.</summary>
    protected void GiveBoardBack(bool immediate)
    {
        HighlightElement(ScreenElement.None);
        HideOverlay(immediate);
        HideMoveHint();
        BlockMove = false;
        // What it lit would count as a lesson still under way, and the player couldn't pause. After a hammer the same turn begins again.
        m_currentTurn = null;
        turns = null;
    }

    /// <summary>The lesson is over for this attempt, and the board is the player's.</summary>
    protected void End()
    {
        Forget();
        Object.Remove();
    }

    private static bool Offers(CrumbixGameLogic rules, IntVec2 from, IntVec2 way) => rules.Grid.GetTopTileObject(from) switch
    {
        not { CanMove: true, IsInIce: false } => false,
        ChargingBoosterTileObject => ChargingBoosterTileObject.CanDestroy(rules.Grid.GetTopTileObject(from + way)),
        { IsHero: true } => true,
        _ => rules.GetMatchAfterMove(from.x, from.y, way.x, way.y).Exists(static match => match != null),
    };

    private void Forget()
    {
        if (Level is not { } level || level.m_tutorial != this)
            return;
        level.m_tutorial = null;
        BoardInput?.SetAllowedByTutorial(AllDirections);
        Stage?.HideHighlight();
        HideMoveHint();
        EventManager.SendSimpleEvent(Events.RefreshPauseButton);
    }
}
