/*
 * Slides a piece from the first to the last cell of its path within a window of the default time
 * per tile. OnStart works out that window, waits until it opens and moves the piece for its
 * length. The action completes only when the slide ends, and the view learns its new cell at that
 * point.
 */
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A piece that walks by itself or is pushed slides within the part of the walk in which its feet move.</summary>
public sealed class DefaultMoveAction(TileObjectView? view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private const float PushStart = 0.45f;
    private const float PushStop = 0.6f;

    private float moveStartTime;
    private float moveStopTime;

    public override string ToString() =>
        $"DefaultMoveAction {m_view?.Object.Name} {moveStartTime} {moveStopTime} {m_isStarted} {m_isCompleted}"
        + $" {m_isAnimationCompleted} {m_viewEvent.m_path![0]} {m_viewEvent.m_path[^1]}";

    protected override void OnStart()
    {
        var view = m_view!;
        var piece = view.TileObject!;
        var from = m_viewEvent.m_path![0];
        var to = m_viewEvent.m_path[^1];
        float duration = Stage.m_defaultTimePerTile;
        var target = TileObjectView.GetTileObjectViewPosition(to.x, to.y, piece.Z, piece.MovementZ, view);
        view.HandleMoved(duration, from, to);

        // Luggage takes its timing from the view that carries it, if there is one, so that it
        // slides while its carrier does.
        var walker = piece.IsLuggage && view.OwnerView is { } owner ? owner : view;
        moveStartTime = duration * walker.GetMoveStartTime(from, to);
        moveStopTime = duration * walker.GetMoveStopTime(from, to);
        if (m_viewEvent.m_moveReason == TileObject.MoveReasons.MovedByEnemy && piece.IsMatchable)
        {
            // With a duration of 1 s the pushed piece waits 0.45 s and then covers the whole way
            // in 0.15 s.
            moveStartTime = PushStart * duration;
            moveStopTime = PushStop * duration;
        }

        view.Object.Delay(moveStartTime, () => view.Object.MoveLocal(target, moveStopTime - moveStartTime).OnComplete(() =>
        {
            CompleteAnimation();
            UpdateViewPosition();
            view.RefreshWave();
        }));
    }
}
