/*
 * Counts tile changes that leave grass behind and completes the goal when the required number is
 * reached; the other notifications are ignored.
 */
namespace Plumora.Board;

/// <summary>So many cells must be covered with grass.</summary>
public sealed class LevelObjectiveSpreadTile(GridTile.Type requiredType, int requiredCount) : ILevelObjective
{
    private int m_spreadCount;

    public bool IsCompleted { get; set; }
    public bool IsGooRequired => false;
    public bool IsClearAll => false;
    public bool IsColoredLava => false;
    public bool IsIce => false;

    /// <summary>
    /// A requirement below 1 is met at once, because the count in TileChanged starts at 1 and would
    /// never equal it. A goal already completed stays so.
    /// </summary>
    public void LevelStarted(IGameLogic gameLogic, string levelName) => IsCompleted |= requiredCount < 1;

    public void TileChanged(IGridTile tile, GridTile.Type previousType)
    {
        // The count rises only for grass. With 3 required, the third such change completes the
        // goal; later ones still count but don't set it again.
        if (GridTile.IsGrass(tile.TileType) && ++m_spreadCount == requiredCount)
        {
            IsCompleted = true;
        }
    }

    public void ObjectCreated(TileObject tileObject)
    {
    }

    public void ObjectDisposed(TileObject tileObject)
    {
    }

    public void HeroConsumed(TileObject tileObject)
    {
    }

    public void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
    }

    public void TurnConsumed()
    {
    }

    /// <summary>
    /// Falls below zero when more is covered than required: 3 required and 5 counted give -2.
    /// </summary>
    public int GetRemainingCount() => requiredCount - m_spreadCount;

    public int GetRequiredCount() => requiredCount;

    public int GetCollectedCount() => m_spreadCount;

    public TileObject.Type GetRequiredTileObjectType() => TileObject.Type.Empty;

    public LevelObjective.ObjectiveGroupType GetRequiredTileObjectGroupType() => LevelObjective.ObjectiveGroupType.Empty;

    public GridTile.Type GetRequiredGridTileType() => requiredType;

    public bool IsTileObjectObjective(TileObject tileObject) =>
        TileObject.IsGrassRoll(tileObject.TileObjectType);

    public bool IsTileObjectObjectiveForGroupType(TileObject tileObject) => false;
}
