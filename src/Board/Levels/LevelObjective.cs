/*
 * Describes one goal as plain fields, filled from a level's own list or by LevelObjectives.
 */
namespace Plumora.Board;

/// <summary>One goal, as authored.</summary>
public sealed class LevelObjective
{
    public enum ObjectiveType
    {
        /// <summary>
        /// The default value, so a goal created without a type is a Dispose goal; LevelObjectives
        /// relies on that.
        /// </summary>
        Dispose = 0,
        Score = 1,
        Spread = 2,
    }

    public enum ObjectiveGroupType
    {
        Empty = 0,
        Ice = 1,
        Lava = 2,
        Blocker = 3,
        Heroes = 4,
        GemblockMarbles = 5,
    }

    public ObjectiveType type;
    public TileObject.Type tileObjectType;
    public ObjectiveGroupType tileObjectGroupType;
    public GridTile.Type tileType;

    /// <summary>Below 0: as many as the board holds when the level starts.</summary>
    public int count;

    public bool isGooRequired;
    public bool isDynamic;
    public bool isColoredLava;
    public bool isIce;

    public bool IsEnabledTileObjectTypeSelectorInEditor => type == ObjectiveType.Dispose;
    /// <summary>
    /// A cell type can be chosen only while no piece type is.
    /// </summary>
    public bool IsEnabledTileTypeSelectorInEditor => type == ObjectiveType.Dispose && tileObjectType == TileObject.Type.Empty;
}
