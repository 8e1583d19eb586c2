/*
 * Fills the view's three movement slots. OnMove plays the sound and the walking animation of a
 * step, while GetMoveStartTime and GetMoveStopTime give, as fractions of that animation, the part
 * in which the piece travels. They share FindMove, so they agree on the animation for a pair of
 * cells.
 */
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Walks a character from cell to cell, and tells in which part of the walk its feet move it.</summary>
public sealed class MovementControllerBase : PieceController
{
    /// <summary>By the direction from the new cell back to the old one.</summary>
    public string[] m_animMove = [];
    public string m_soundOnMove = "";
    public string m_soundOnSwim = "";

    public bool IsSelfMoved => m_view?.TileObject is EnemyTileObject { MoveReason: TileObject.MoveReasons.SelfMoved };
    public bool IsStunned => m_view?.TileObject is EnemyTileObject { IsStunned: true };

    public void OnMove(float duration, IntVec2 from, IntVec2 to)
    {
        var view = m_view!;
        if (view.IsInWater)
        {
            PostSound(m_soundOnSwim);
            return;
        }

        // An enemy that something else moves, or a stunned one, is shifted without walking; a hero
        // walks whatever the cause.
        bool isWalking = (IsSelfMoved && !IsStunned) || view.TileObject!.IsHero;
        if (!isWalking || FindMove(from, to) is not { } move)
            return;
        PostSound(m_soundOnMove);
        // A walk of 1 second for a step of 0.5 gets the time scale 2, so that both finish
        // together; a duration of 0 would divide by zero.
        if (Animation?.SetAnimation(0, move, false) is { Length: > 0 } entry && duration > 0)
            entry.TimeScale = entry.Length / duration;
        view.Object.Delay(duration, () => view.OnStartIdle());
    }

    public float GetMoveStartTime(IntVec2 from, IntVec2 to) =>
        FindMove(from, to) is { } move ? GetEventNormalizedTime("START_MOVE", move, 0) : 0;

    public float GetMoveStopTime(IntVec2 from, IntVec2 to) =>
        FindMove(from, to) is { } move ? GetEventNormalizedTime("STOP_MOVE", move, 1) : 1;

    /// <summary>
    /// An event at 0.3 seconds in an animation of 1.2 gives 0.25. When the animation or the event
    /// is missing, or the length is 0, the callers' defaults of 0 and 1 stretch the travel over the
    /// full span.
    /// </summary>
    public float GetEventNormalizedTime(string eventName, string animName, float defaultValue)
    {
        if (Animation?.Data?.FindAnimation(animName) is { Length: > 0 } animation && animation.FindEvent(eventName) is { } found)
            return found.Time / animation.Length;
        Log.Error($"MovementControllerBase :: {eventName} is missing in {animName}");
        return defaultValue;
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnMove = OnMove;
        view.GetMoveStartTime = GetMoveStartTime;
        view.GetMoveStopTime = GetMoveStopTime;
    }

    private string? FindMove(IntVec2 from, IntVec2 to)
    {
        int direction = (from - to).ToDir4Index();
        return direction >= 0 && direction < m_animMove.Length ? m_animMove[direction] : null;
    }
}
