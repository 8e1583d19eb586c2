using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A piece that can't move shakes while a bird would hit it.</summary>
public sealed class TrembleController : PieceController
{
    private const float Angle = 6;
    private const float Seconds = 0.1f;

    private Tween? m_tween;

    private bool CanTremble => m_view?.TileObject is { } piece
        && (piece.IsStatic || (piece.IsMatchable && !piece.CanMove) || piece.TileObjectType == TileObject.Type.Lava
            || (piece.TileObjectType == TileObject.Type.Fish && piece.Health != FishTileObject.Free));

    public void OnTileHighlighted(TileObject.Type type)
    {
        if (m_tween != null || !CanTremble)
            return;
        Transform.LocalAngle = -Angle;
        m_tween = World.Tweens.Value(Object, -Angle, Angle, Seconds, angle => Transform.LocalAngle = angle).SetLoops(0);
    }

    public void OnTileUnhighlighted()
    {
        if (m_tween == null)
            return;
        m_tween.Cancel();
        m_tween = null;
        Transform.LocalAngle = 0;
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnTileHighlighted = OnTileHighlighted;
        view.OnTileUnhighlighted = OnTileUnhighlighted;
    }
}
