/*
 * Freezes what the rules knew at the moment of an event, because the live piece may have changed
 * again by the time the event is shown. Every other constructor runs the first one, which stamps
 * the type and the update counter, and then copies the values that its kind of event needs. Fields
 * that do not concern an event keep their defaults. A path is added afterwards, through AddPath or
 * ExtendPath.
 */
using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>One thing that happened while the rules computed a turn, with what has to be known later to show it.</summary>
public sealed class GridViewEventInfo
{
    public readonly GridObjectEventType m_eventType;
    public readonly int m_timestamp;
    public bool m_isHandled;
    public readonly TileObject? m_tileObject;
    public readonly TileObject? m_changer;
    public readonly TileObject.Type m_changerType;
    public readonly TileObject.DisposeReasons m_changerDisposeReason;
    public readonly TileObject.ChangeType m_changeType;
    public readonly IGridTile? m_tile;
    public readonly int m_tileHealth;
    public readonly int m_tileObjectHealth;
    public readonly int m_armor;
    public readonly int m_fullArmor;
    public readonly int m_redStateArmor;
    public readonly IntVec2 m_position;
    public readonly int m_z;
    /// <summary>
    /// Stays null until a path is added; the move and flight actions index it without a check, so
    /// their events need one.
    /// </summary>
    public List<IntVec2>? m_path;
    public readonly TileObject.MoveReasons m_moveReason;
    public readonly TileObject.DisposeReasons m_disposeReason;
    public readonly GridTile.Type newGridTileType;
    public readonly int m_EggIndex;

    public GridViewEventInfo(GridObjectEventType eventType)
    {
        m_eventType = eventType;
        // Falls back to 0 when no level or game logic exists. HeroFlightAction counts passed cells
        // on top of this stamp.
        m_timestamp = LevelManager.Instance?.m_gameLogic?.ObjectUpdateCounter ?? 0;
    }

    public GridViewEventInfo(TileObject tileObject, GridObjectEventType eventType)
        : this(eventType)
    {
        m_tileObject = tileObject;
        m_position = new IntVec2(tileObject.X, tileObject.Y);
        if (eventType == GridObjectEventType.Disposed)
        {
            m_disposeReason = tileObject.DisposeReason;
        }
        else if (eventType == GridObjectEventType.Moved)
        {
            m_moveReason = tileObject.MoveReason;
            m_z = tileObject.Z;
        }
    }

    public GridViewEventInfo(TileObject? tileObject, TileObject? damager, GridObjectEventType eventType, int tileObjectHealth)
        : this(eventType)
    {
        m_tileObject = tileObject;
        m_changer = damager;
        m_tileObjectHealth = tileObjectHealth;
        // Damage without a piece keeps the default position and an egg index of 0.
        if (tileObject == null)
            return;
        m_position = new IntVec2(tileObject.X, tileObject.Y);
        if (tileObject is BombNestTileObject nest)
            m_EggIndex = nest.EggBreakIndex;
    }

    public GridViewEventInfo(
        TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType, GridObjectEventType eventType)
        : this(eventType)
    {
        m_tileObject = tileObject;
        m_changer = changer;
        m_changeType = changeType;
        bool isZChanged = changeType == TileObject.ChangeType.ZChanged;
        // Luggage that was put down is located by its tile cell, provided that cell is set: (4, 2)
        // is used, while (-1, -1) falls back to X and Y.
        bool wasDropped = isZChanged && tileObject.WasLuggage && (tileObject.TileX != -1 || tileObject.TileY != -1);
        m_position = wasDropped ? new IntVec2(tileObject.TileX, tileObject.TileY) : new IntVec2(tileObject.X, tileObject.Y);
        if (isZChanged)
            m_z = tileObject.Z;
        // Armor is copied by value, so that each hit can show the state it left even if later hits
        // came before playback. Only a boss fills the full and red state values.
        if (tileObject is TurtleTileObject turtle)
        {
            m_armor = turtle.Armor;
        }
        else if (tileObject is TurtleFlatTileObject flatTurtle)
        {
            m_armor = flatTurtle.Armor;
        }
        else if (tileObject is BossTileObject boss)
        {
            m_armor = boss.CurrentHP;
            m_fullArmor = boss.MaxHP;
            m_redStateArmor = boss.RedStateHP;
        }
    }

    public GridViewEventInfo(IGridTile tile, GridObjectEventType eventType, int tileHealth, TileObject? changer)
        : this(eventType)
    {
        m_tile = tile;
        m_tileHealth = tileHealth;
        m_changer = changer;
        // A change without a changer is recorded as the hammer's. With a changer, m_changerType
        // keeps its default, so read the type from m_changer instead.
        if (changer != null)
            m_changerDisposeReason = changer.DisposeReason;
        else
            m_changerType = TileObject.Type.Hammer;
        newGridTileType = tile.TileType;
    }

    public bool IsMoveEvent => m_eventType == GridObjectEventType.Moved;

    /// <summary>
    /// Replaces any path recorded before, whereas ExtendPath appends to it and creates the list
    /// when needed.
    /// </summary>
    public void AddPath(IntVec2 from, IntVec2 to) => m_path = [from, to];

    public void ExtendPath(IntVec2 cell) => (m_path ??= []).Add(cell);
}
