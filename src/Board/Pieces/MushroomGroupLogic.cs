/*
 * Runs the growth of mushrooms through the turn. Initialize and OnTurnEnded build the cluster from
 * the grid and let it choose a ghost cell, OnTurnStarted counts the pause down, and UpdateTurn
 * grows onto the chosen cell. The cluster decides when and where, and calls back here for the cell
 * rules and for making the piece. Unlike its base class, this one doesn't seed a new mushroom once
 * all are gone.
 */
namespace Plumora.Board;

/// <summary>
/// All mushrooms of the board grow by one each turn, onto a cell that is chosen a turn ahead. Destroying one of them
/// pauses the growth.
/// </summary>
public class MushroomGroupLogic : SpreadingTileObjectGroupLogic
{
    private readonly List<MushroomCluster> m_clusters = [];

    public IReadOnlyList<MushroomCluster> Clusters => m_clusters;

    public override void Initialize(IGameLogic gameLogic, TileObject.Type type)
    {
        base.Initialize(gameLogic, type);
        BuildClusters(gameLogic.Grid);
        ChooseGhosts(gameLogic);
    }

    public override void OnTurnStarted(IGameLogic gameLogic)
    {
        foreach (var cluster in m_clusters)
        {
            cluster.CountDownActiveIndexes();
        }
    }

    public override void UpdateTurn(IGameLogic gameLogic)
    {
        if (!m_isInitialized)
        {
            return;
        }

        foreach (var cluster in m_clusters)
        {
            cluster.TryExpand(gameLogic, this, isGhostMode: false);
        }
    }

    public override void OnTurnEnded(IGameLogic gameLogic)
    {
        // The rebuild drops destroyed mushrooms and takes in the one grown this turn. It must come
        // before the ghosts, since a disposed mushroom in the cluster would block the choice.
        BuildClusters(gameLogic.Grid);
        ChooseGhosts(gameLogic);
    }

    public override bool SpreadToLocation(int x, int y, IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        if (!CanSpreadToLocation(grid, x, y))
        {
            return false;
        }

        // Unlike the base rule, mushrooms may take an occupied cell, so the matchable there is
        // removed before the new piece is made.
        grid.RemoveTopTileObject(x, y)?.Dispose(TileObject.DisposeReasons.Mushroom);
        m_tileObjects.Add(gameLogic.CreateTileObject(x, y, y, 0, TileObject.Type.StaticMushroom));
        return true;
    }

    /// <summary>The ground takes mushrooms, whatever stands on it.</summary>
    public static bool IsFertile(GameGrid grid, int x, int y)
    {
        var type = grid.GetTileType(x, y);
        return grid.GetIsInteractive(x, y) && !GridTile.IsMud(type) && !GridTile.IsWaterOrWaterVortex(type)
            && !GridTile.IsGrass(type);
    }

    /// <summary>
    /// Precedence matters here: the cell must be fertile, and then either be bare or carry a
    /// movable matchable that is not in ice.
    /// </summary>
    protected override bool CanSpreadToLocation(GameGrid grid, int x, int y) =>
        IsFertile(grid, x, y)
        && grid.GetTopTileObject(x, y) is null or { IsMatchable: true, CanMove: true, IsInIce: false };

    // Mushrooms belong together however far apart they stand, so there is one cluster or none.
    private void BuildClusters(GameGrid grid)
    {
        m_clusters.Clear();
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                // Only a mushroom at the bottom of a Normal cell joins the cluster.
                if (grid.GetTileType(x, y) == GridTile.Type.Normal
                    && grid.GetTileObject(x, y, 0) is MushroomTileObject mushroom)
                {
                    if (m_clusters.Count == 0)
                    {
                        m_clusters.Add(new MushroomCluster());
                    }

                    m_clusters[0].Add(mushroom);
                }
            }
        }

        // Refreshed after the cluster is full, because one mushroom with a low index resets the
        // index of all.
        foreach (var cluster in m_clusters)
        {
            cluster.RefreshActiveIndexes();
        }
    }

    private void ChooseGhosts(IGameLogic gameLogic)
    {
        foreach (var cluster in m_clusters)
        {
            cluster.TryExpand(gameLogic, this, isGhostMode: true);
        }
    }
}
