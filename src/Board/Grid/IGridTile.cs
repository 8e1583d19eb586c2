namespace Plumora.Board;

/// <summary>One cell of the board, as pieces, rules and views see it.</summary>
public interface IGridTile
{
    int X { get; }
    int Y { get; }
    GridTile.Type TileType { get; }
    GridTile.SubType TileSubType { get; }
    int Health { get; }
    bool IsActive { get; }
    bool IsInteractive { get; }
    bool IsDisposed { get; }
    bool IsClearAll { get; set; }
    TileObject.Type NextSpawnableTileObjectType { get; set; }
    int TileObjectsSpawnedThisRound { get; set; }
    void ResetSpawnerTile();
    bool IsSmartTargeted { get; set; }
    void SmartTargetDamageDone();
    bool ShouldSpreadGrass { get; set; }
}
