/*
 * Supplies the two rules that differ for this frog: which tiles are home, and that matchables free
 * of ice and goo are food.
 */
namespace Plumora.Board;

/// <summary>Lives in mud.</summary>
public class FrogTileObject(int x, int y, TileObject.Type type) : HidingFrogTileObject(x, y, type)
{
    protected override bool IsHome(GridTile.Type tileType) => GridTile.IsMud(tileType);

    protected override bool IsEdible(TileObject tileObject) =>
        tileObject is { IsMatchable: true, IsInIce: false, IsInGoo: false };
}
