namespace Plumora.Board;

/// <summary>One cell of the board: its kind, its health, the stream through it, and the stack of pieces on it.</summary>
public sealed partial class GridTile : IGridTile
{
    private readonly IGameLogic? m_gameLogic;
    private int m_movementX;
    private int m_movementY;
    private bool m_movementSet;
    private Type m_type = Type.Normal;

    public GridTile(int x, int y, IGameLogic? gameLogic)
    {
        X = x;
        Y = y;
        m_gameLogic = gameLogic;
    }

    public int X { get; }
    public int Y { get; }

    public Type TileType
    {
        get => m_type;
        set
        {
            m_type = value;
            Survey?.Update(this);
        }
    }

    public SubType TileSubType { get; set; }

    /// <summary>Hits the cell's kind still takes; -1 for none.</summary>
    public int Health { get; set; } = -1;

    public bool IsActive => TileType != Type.Inactive;
    public bool IsInteractive => IsInteractiveType(TileType);
    public bool IsDisposed { get; private set; }
    public bool IsClearAll { get; set; }

    /// <summary>For a spawner: what it will produce next; Empty while that isn't chosen.</summary>
    public TileObject.Type NextSpawnableTileObjectType { get; set; }

    public int TileObjectsSpawnedThisRound { get; set; }
    public bool IsSmartTargeted { get; set; }

    /// <summary>The next damage covers this cell with grass.</summary>
    public bool ShouldSpreadGrass { get; set; }

    /// <summary>Who must hear of every change here; nobody for cells that only park or carry pieces.</summary>
    internal GridSurvey? Survey { get; init; }

    /// <summary>The stream already moved this cell's stack in this turn.</summary>
    internal bool MovementHandled { get; set; }

    /// <summary>The stream through the cell; it can't carry a large piece, and reads 0 below one.</summary>
    public int MovementX => HasMultiTileObject ? 0 : m_movementX;
    public int MovementY => HasMultiTileObject ? 0 : m_movementY;
    public bool HasMovement => (m_movementX != 0 || m_movementY != 0) && !HasMultiTileObject;

    /// <summary>For a vortex end: the start to which its pieces return.</summary>
    public GridTile? LinkedTile { get; set; }

    public GridTile? PortalEndPointTile { get; set; }
    public GridTile? PortalStartPointTile { get; set; }
    public int PortalIndex { get; set; }

    /// <summary>Can be set once, before pieces arrive. True when the cell now has a stream.</summary>
    public bool SetMovement(int x, int y)
    {
        if (m_movementSet || TileObjectCount > 0)
        {
            return false;
        }

        m_movementX = x;
        m_movementY = y;
        m_movementSet = true;
        return x != 0 || y != 0;
    }

    public bool ApplyDamage(TileObject? damager)
    {
        if (m_gameLogic is not { IsInitialized: true })
        {
            return true;
        }

        if (Health > 0)
        {
            var previousType = TileType;
            Health--;
            if (Health == 0)
            {
                TileType = Type.Normal;
            }

            GameEvents.Handler.TileChanged(this, previousType, damager);
        }

        if (ShouldSpreadGrass)
        {
            ShouldSpreadGrass = false;
            var previousType = TileType;
            TileType = Type.Grass;
            GameEvents.Handler.TileChanged(this, previousType, damager);
        }

        return true;
    }

    public void ApplySpreadingGrass(TileObject? damager)
    {
        if (TileType == Type.Normal)
        {
            ShouldSpreadGrass = true;
        }
    }

    public void ResetSpawnerTile()
    {
        if (IsSpawner(TileType))
        {
            TileObjectsSpawnedThisRound = 0;
        }
    }

    public void SmartTargetDamageDone() => IsSmartTargeted = false;

    /// <summary>Whether grass may grow under that piece.</summary>
    public static bool IsSpreadUnder(TileObject? tileObject)
    {
        if (tileObject == null)
        {
            return false;
        }

        var type = tileObject.TileObjectType;
        if (TileObject.IsMatchableType(type))
        {
            return !tileObject.IsInGoo;
        }

        return tileObject.IsBoss
            || TileObject.IsHeroType(type)
            || TileObject.IsGemblockMarble(type)
            || TileObject.IsMatchableInIceType(type)
            || TileObject.IsDuck(type)
            || TileObject.IsExtraMoves(type)
            || TileObject.IsGrassRoll(type)
            || type is TileObject.Type.Blocker1 or TileObject.Type.Blocker2 or TileObject.Type.Blocker3
                or TileObject.Type.Lava
                or TileObject.Type.Enemy1 or TileObject.Type.Enemy2 or TileObject.Type.Enemy4
                or TileObject.Type.Enemy5 or TileObject.Type.Enemy10 or TileObject.Type.Enemy12;
    }

    public void Dispose()
    {
        m_tileObjects?.Clear();
        OnStackChanged();
        IsDisposed = true;
    }

    public override string ToString() => $"{TileType} ({X},{Y})";
}
