/*
 * Counts the tile changes that end in grass and completes the objective when the count reaches the
 * required number.
 */
namespace Plumora.Board;

/// <summary>So many cells must be covered with grass.</summary>
public sealed class LevelObjectiveSpreadTile(GridTile.Type requiredType, int requiredCount) : ILevelObjective
{
    private int m_spreadCount;

    public bool IsCompleted { get; set; }

    /// <summary>
    /// TileChanged counts before it compares, so it would first see 1 and miss a requirement of 0.
    /// </summary>
    public void LevelStarted(IGameLogic gameLogic, string levelName) => IsCompleted |= requiredCount < 1;

    public void TileChanged(IGridTile tile, GridTile.Type previousType)
    {
        // Counting goes on past the goal, so GetCollectedCount can exceed the required count.
        if (GridTile.IsGrass(tile.TileType) && ++m_spreadCount == requiredCount)
        {
            IsCompleted = true;
        }
    }

    public int GetRequiredCount() => requiredCount;

    public int GetCollectedCount() => m_spreadCount;

    public GridTile.Type GetRequiredGridTileType() => requiredType;

    public bool IsTileObjectObjective(TileObject tileObject) =>
        TileObject.IsGrassRoll(tileObject.TileObjectType);
}
