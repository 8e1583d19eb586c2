/*
 * When destroyed, leaves Mud1 ground with a health of 2 in its cell. The ground is changed before
 * the event, so listeners already find the new type on the tile.
 */
namespace Plumora.Board;

public class MudTileObject : StaticTileObject
{
    private const int MudHealth = 2;

    public MudTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health) { }

    public override bool OnDestroyed(IGameLogic gameLogic)
    {
        gameLogic.Grid.SetTileType(TileX, TileY, GridTile.Type.Mud1);
        gameLogic.Grid.SetTileHealth(TileX, TileY, MudHealth);
        if (gameLogic.Grid.GetTile(TileX, TileY) is { } tile)
        {
            GameEvents.Handler.TileChanged(tile, GridTile.Type.Normal, this);
        }

        return true;
    }
}
