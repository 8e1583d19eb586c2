using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>One end of a portal. Both ends of a pair share its number, and so its colour.</summary>
public sealed class GridTileSubTypeView : Component
{
    public Template[] portalInIdleVFX = [];
    public Template[] portalOutIdleVFX = [];
    public Template[] portalInPassThroughVFX = [];
    public Template[] portalOutPassThroughVFX = [];
    public SceneObject? portalVfxParent;

    private int m_portalIndex;

    /// <summary>Set by the creator before the view first runs.</summary>
    public IGridTile? Tile { get; set; }

    /// <summary>A piece goes in here, or comes out.</summary>
    public void SpawnEffectOnObjectPass() => Show(portalInPassThroughVFX, portalOutPassThroughVFX);

    protected override void OnFirstRun()
    {
        if (Tile is { } tile)
            m_portalIndex = LevelManager.Instance?.Grid?.GetPortalIndex(tile.X, tile.Y) ?? 0;
        Show(portalInIdleVFX, portalOutIdleVFX);
    }

    private void Show(Template[] atStart, Template[] atEnd)
    {
        var effects = Tile?.TileSubType switch
        {
            GridTile.SubType.PortalBottomStart => atStart,
            GridTile.SubType.PortalTopEnd => atEnd,
            _ => [],
        };
        if (effects.Length == 0)
            return;
        // More pairs than colours: the colours come round again.
        var effect = effects[m_portalIndex % effects.Length].Copy(portalVfxParent ?? Object);
        effect.Transform.LocalPosition = Vector3.Zero;
        effect.Transform.LocalAngles = Vector3.Zero;
    }
}
