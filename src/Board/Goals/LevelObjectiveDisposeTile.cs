namespace Plumora.Board;

/// <summary>So many cells of a kind must be cleared.</summary>
public sealed class LevelObjectiveDisposeTile(GridTile.Type requiredType, int requiredCount) : ILevelObjective
{
    private int m_requiredCount = requiredCount;
    private int m_disposedCount;

    public bool IsCompleted { get; set; }

    public void LevelStarted(IGameLogic gameLogic, string levelName)
    {
        if (m_requiredCount < 0)
        {
            m_requiredCount = CountTiles(gameLogic.Grid);
        }

        if (m_requiredCount <= 0)
        {
            IsCompleted = true;
            Log.Error($"Level : {levelName} invalid setup for objective: {requiredType} requiredCount={m_requiredCount}");
        }
    }

    public void TileChanged(IGridTile tile, GridTile.Type previousType)
    {
        if (previousType != requiredType || tile.TileType == previousType)
        {
            return;
        }

        if (++m_disposedCount == m_requiredCount)
        {
            IsCompleted = true;
            Log.Info($"Objective Completed! {tile.TileType} count={m_requiredCount} disposed={m_disposedCount}");
        }
    }

    public int GetRequiredCount() => m_requiredCount;

    public int GetCollectedCount() => m_disposedCount;

    public GridTile.Type GetRequiredGridTileType() => requiredType;

    public bool IsTileObjectObjective(TileObject tileObject) =>
        tileObject.TileObjectType == TileObject.Type.Static10 && requiredType == GridTile.Type.Mud1;

    private int CountTiles(GameGrid grid)
    {
        int count = 0;
        foreach (var tile in grid.Tiles)
        {
            count += tile.TileType == requiredType ? 1 : 0;
        }

        return count;
    }
}
