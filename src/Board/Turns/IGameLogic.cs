namespace Plumora.Board;

/// <summary>What pieces, match handlers and group logics see of the rules.</summary>
public interface IGameLogic
{
    GameGrid Grid { get; }
    GameRandom Random { get; }
    int TurnCounter { get; }

    /// <summary>The level has finished building.</summary>
    bool IsInitialized { get; }

    /// <summary>While set, events carry the next time step, so that a consequence plays after its cause.</summary>
    bool TemporaryObjectUpdateCounterIncrement { get; set; }

    TileObject CreateTileObject(int x, int y, int objectY, int z, TileObject.Type type, InitializeParamsBase? initParams);
    TileObject CreateTileObject(int x, int y, int objectY, int z, TileObject.Type type);

    /// <summary>On top of what lies in the cell.</summary>
    TileObject CreateTileObject(int x, int y, int objectY, TileObject.Type type);

    void ApplyDamage(int x, int y, int z, TileObject? damager);
    void ChangeTile(int x, int y, int z, TileObject? changer, GridTile.Type newTileType);
    bool SwitchTileObjects(int sourceX, int sourceY, int targetX, int targetY, bool allowEmptyTarget, bool smoothSwitch, TileObject.MoveReasons moveReason);
}
