using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>Blocks and covered pieces look smaller while they are carried.</summary>
public sealed class LuggageController : PieceController
{
    public float m_scaleCoeff = 0.85f;

    private float m_ownScale = 1;

    private static bool IsScalable(TileObject? piece) =>
        piece is { IsStatic: true } or { IsMatchable: true, IsInGoo: true } or { IsExplosion: true };

    protected override void FillSlots(TileObjectView view)
    {
        m_ownScale = view.SpriteMain?.Transform.LocalScale.X ?? 1;
        view.OnChangedZ = OnChangedZ;
    }

    protected override void LateTick()
    {
        if (m_view is { IsLuggage: true, SpriteMain: { } sprite } && IsScalable(m_view.TileObject))
            sprite.Transform.SetScale(m_ownScale * m_scaleCoeff);
    }

    private void OnChangedZ()
    {
        if (m_view is { TileObject.Z: 0, SpriteMain: { } sprite } && IsScalable(m_view.TileObject))
            sprite.Transform.SetScale(m_ownScale);
    }
}
