/*
 * Ties a hiding frog to water through three tests: which moves count as being carried, which tiles
 * are home, and which pieces it can eat.
 */
namespace Plumora.Board;

/// <summary>Lives in water, and lets streams and vortices carry it.</summary>
public class WaterFrogTileObject(int x, int y, TileObject.Type type) : HidingFrogTileObject(x, y, type)
{
    protected override bool IsCarried => MoveReason is MoveReasons.MovedByWater or MoveReasons.MovedByWaterVortex;

    protected override bool IsHome(GridTile.Type tileType) => GridTile.IsWaterOrWaterVortex(tileType);

    protected override bool IsEdible(TileObject tileObject) =>
        tileObject is { IsMatchable: true, IsInIce: false, IsInGoo: false, CanMove: true };
}
