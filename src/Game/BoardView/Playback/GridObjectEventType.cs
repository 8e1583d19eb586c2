namespace Plumora.Game.BoardView;

/// <summary>What happened on the board. Of things that happened in one step, the lower number is played first.</summary>
public enum GridObjectEventType
{
    Unknown = 0,
    Hammer = 1,
    ColorRemover = 2,
    Created = 3,
    Moved = 4,
    EnemyAttacked = 5,
    Disposed = 6,
    TileChanged = 7,
    TileObjectChanged = 8,
    TileObjectDamaged = 9,
    GridShuffled = 10,
    MatchingBreak = 11,
}
