/*
 * Runs the falling routine for a plain piece on the piece itself. Straight stretches go through
 * Move and diagonal ones through SlideThenDrop, and the landing makes the piece opaque again.
 */
using System.Collections;
using System.Numerics;

namespace Plumora.Game.BoardView;

/// <summary>The fall of a plain piece, such as a crate.</summary>
public sealed class DefaultCascadingAction(TileObjectView? view, GridViewEventInfo viewEvent) : BaseCascadingAction(view, viewEvent)
{
    protected override void OnStart()
    {
        AfterFallBefore(() => Piece.StartRoutine(FallingDown()));
        if (IsFirstTileOutOfGrid || IsFirstTileFromSpawnerTile)
            ComeIn();
        ScaleInFromSpawner();
        TellSpawner();
    }

    protected override IEnumerator MoveVertically(Vector3 from, Vector3 to, bool moveViaPortal) => Move(from, to, moveViaPortal);

    protected override IEnumerator MoveDiagonally(Vector3 from, Vector3 to, bool moveViaPortal) => SlideThenDrop(from, to, moveViaPortal);

    protected override void OnFallingDownCompleted()
    {
        Piece.ForceOpaque();
        // Only the animation flag is set here; m_isCompleted, which lets the board go on, is left
        // as it is.
        m_isAnimationCompleted = true;
    }
}
