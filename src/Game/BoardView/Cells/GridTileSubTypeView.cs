using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>One end of a portal.</summary>
public sealed class GridTileSubTypeView : Component
{
    public Template[] portalInIdleVFX = [];
    public Template[] portalOutIdleVFX = [];
    public Template[] portalInPassThroughVFX = [];
    public Template[] portalOutPassThroughVFX = [];
    public SceneObject? portalVfxParent;

    public IGridTile? Tile { get; set; }

    public void SpawnEffectOnObjectPass() => throw new NotImplementedException();
}
