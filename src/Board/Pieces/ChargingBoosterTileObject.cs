using System.Diagnostics.CodeAnalysis;

namespace Plumora.Board;

/// <summary>Moved onto a colour, it clears that colour from the board.</summary>
public class ChargingBoosterTileObject : TileObject
{
    public ChargingBoosterTileObject(int x, int y, Type type)
        : base(x, y, type) { }

    public override bool IsHero => true;

    public static bool CanDestroy(TileObject? tileObject) =>
        tileObject is not null && IsMatchableType(tileObject.TileObjectType) && tileObject.CanMove;

    /// <summary>Whether the booster can be moved onto that piece. Onto any other it would do nothing.</summary>
    public static bool IsTarget([NotNullWhen(true)] TileObject? tileObject) => tileObject is { IsMatchable: true };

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

    public override void ApplyMove(int dx, int dy, IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        var target = grid.GetTopTileObject(TileX + dx, TileY + dy);
        if (!IsTarget(target))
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
}
