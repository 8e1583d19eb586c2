/*
 * Plays a character's fall as a chain of callbacks. OnStart queues the anticipation through
 * AfterFallBefore, and the end of the anticipation starts both the falling animation and the
 * routine that moves the piece. When that routine has finished, the view gets its final cell and
 * the falling animation stops.
 */
using System.Collections;
using System.Numerics;

namespace Plumora.Game.BoardView;

/// <summary>The fall of a character, which plays its own falling animations.</summary>
public sealed class HeroCascadingAction(TileObjectView? view, GridViewEventInfo viewEvent) : BaseCascadingAction(view, viewEvent)
{
    /// <summary>
    /// Both flags only feed ToString: true followed by false means that the anticipation was queued
    /// but has not called back yet.
    /// </summary>
    private bool m_debugFlagStart;
    private bool m_debugFlagAnticipationFinished;

    public override string ToString() =>
        $"HeroCascadingAction {m_view?.Object.Name} {m_isStarted} {m_isCompleted} {m_isAnimationCompleted}"
        + $" {Path[0]} {Path[^1]} {m_debugFlagStart} {m_debugFlagAnticipationFinished}";

    protected override void OnStart()
    {
        Stage.ForceCompleteActions(this);
        AfterFallBefore(() => Piece.StartCharacterFallingAnticipation(OnAnticipationFinished));
        m_debugFlagStart = true;
        if (IsFirstTileOutOfGrid || IsFirstTileFromSpawnerTile)
            Piece.ScaleIn();
        TellSpawner();
    }

    protected override IEnumerator MoveVertically(Vector3 from, Vector3 to, bool moveViaPortal) => Move(from, to, moveViaPortal);

    protected override IEnumerator MoveDiagonally(Vector3 from, Vector3 to, bool moveViaPortal) => SlideThenDrop(from, to, moveViaPortal);

    protected override void OnFallingDownCompleted()
    {
        UpdateViewPosition();
        Piece.StopCharacterFallingDown();
        m_isAnimationCompleted = true;
    }

    /// <summary>
    /// The moving routine is started only here, so the hero stays where it is until the
    /// anticipation calls back.
    /// </summary>
    private void OnAnticipationFinished()
    {
        Piece.StartCharacterFallingDown();
        Piece.StartRoutine(FallingDown());
        m_debugFlagAnticipationFinished = true;
    }
}
