namespace Plumora.Board;

/// <summary>Moved onto a colour, it clears that colour from the board.</summary>
public class ChargingBoosterTileObject : TileObject
{
    public ChargingBoosterTileObject(int x, int y, Type type)
        : base(x, y, type) { }

    public override bool IsHero => true;

    public static bool CanDestroy(TileObject? tileObject) =>
        tileObject is not null && IsMatchableType(tileObject.TileObjectType) && tileObject.CanMove;

    /// <summary>Clears a cell of its matchable pieces, or of all of them.</summary>
    public static void DisposeTileObjects(IGameLogic gameLogic, int x, int y, bool forceDispose)
    {
        var grid = gameLogic.Grid;
        for (int z = grid.GetTileObjectCount(x, y) - 1; z >= 0; z--)
        {
            if (grid.GetTileObject(x, y, z) is { } tileObject && (forceDispose || tileObject.IsMatchable))
            {
                grid.RemoveTileObject(tileObject);
                grid.DisposeTileObject(tileObject, DisposeReasons.Damage);
            }
        }
    }

    /// <summary>Without a colour beside it in that direction, moving it there would change nothing.</summary>
    public bool HasTarget(int dx, int dy, GameGrid grid) => GetTarget(dx, dy, grid) is not null;

    public override void ApplyMove(int dx, int dy, IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        if (GetTarget(dx, dy, grid) is not { } target)
        {
            return;
        }

        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                if (grid.GetTopTileObject(x, y) is { } tileObject
                    && tileObject.TileObjectType == target.TileObjectType)
                {
                    tileObject.Dispose(DisposeReasons.ChargingBooster);
                }
            }
        }

        Dispose(DisposeReasons.Damage);
    }

    private TileObject? GetTarget(int dx, int dy, GameGrid grid) =>
        grid.GetTopTileObject(TileX + dx, TileY + dy) is { IsMatchable: true } target ? target : null;
}
