/*
 * Holds the mushrooms that grow as one, the cell chosen for the next one and a shared pause.
 * TryExpand runs in two modes: ghost mode stores a free cell, and the later normal call grows
 * there, or beside any mushroom if that fails, and then clears the choice. The pause lives in the
 * ActiveIndex of each mushroom, so it outlasts the cluster when MushroomGroupLogic builds a new
 * one.
 */
namespace Plumora.Board;

/// <summary>The mushrooms that grow together.</summary>
public class MushroomCluster
{
    private const int PausedIndex = 2;

    private readonly List<MushroomTileObject> m_tileObjects = [];
    /// <summary>
    /// A coordinate of -1 means that no cell is chosen.
    /// </summary>
    private int m_GhostX = -1;
    private int m_GhostY = -1;
    private bool m_hasGhostBeenUsedInForcingMushroomGrow;

    public IReadOnlyList<MushroomTileObject> TileObjects => m_tileObjects;

    /// <summary>Where the next mushroom will grow.</summary>
    public int GhostX => m_GhostX;
    public int GhostY => m_GhostY;
    public bool HasGhostMushroom => m_GhostX != -1 && m_GhostY != -1 && !m_hasGhostBeenUsedInForcingMushroomGrow;

    /// <summary>Set by whoever shows the ghost, so that it is shown once.</summary>
    public bool HasShownGhostThisTurn { get; set; }

    public void Add(MushroomTileObject mushroom)
    {
        m_tileObjects.Add(mushroom);
        mushroom.Cluster = this;
    }

    public void CountDownActiveIndexes()
    {
        foreach (var mushroom in m_tileObjects)
        {
            mushroom.ActiveIndex--;
        }
    }

    public void RefreshActiveIndexes()
    {
        // Ends a pause early enough to choose a ghost. After a loss the indexes are 2 and stay so
        // at that turn's end; the next start makes them 1, which still blocks growth, and that
        // turn's end makes them 0. It also lifts the -1 left by an ordinary turn start back to 0.
        if (m_tileObjects.Exists(static mushroom => mushroom.ActiveIndex < PausedIndex))
        {
            SetActiveIndexes(0);
        }
    }

    /// <summary>A mushroom was destroyed: none grows in this turn and the next.</summary>
    public void Pause() => SetActiveIndexes(PausedIndex);

    /// <summary>Grows by one mushroom, or in ghost mode only chooses where it will.</summary>
    public void TryExpand(IGameLogic gameLogic, MushroomGroupLogic groupLogic, bool isGhostMode)
    {
        // A single paused or disposed mushroom holds back the whole cluster.
        if (m_tileObjects.Exists(static mushroom => mushroom.IsDisposed || mushroom.ActiveIndex > 0))
        {
            return;
        }

        // Both modes take the first mushroom that has room, so the shuffle is what makes the
        // growing place random.
        Shuffle(gameLogic.Random);
        if (isGhostMode)
        {
            ChooseGhost(gameLogic, groupLogic);
            return;
        }

        Grow(gameLogic, groupLogic);
        // Cleared only after Grow, which still reads the chosen cell.
        m_GhostX = -1;
        m_GhostY = -1;
        m_hasGhostBeenUsedInForcingMushroomGrow = true;
        HasShownGhostThisTurn = false;
    }

    private void SetActiveIndexes(int activeIndex)
    {
        foreach (var mushroom in m_tileObjects)
        {
            mushroom.ActiveIndex = activeIndex;
        }
    }

    private void Shuffle(GameRandom random)
    {
        for (int i = 0; i < m_tileObjects.Count; i++)
        {
            // Draws from the places not yet settled, so each order is equally likely given an even
            // draw: with 3 mushrooms, from 3, then 2, then 1.
            int other = i + random.NextInt(m_tileObjects.Count - i);
            (m_tileObjects[i], m_tileObjects[other]) = (m_tileObjects[other], m_tileObjects[i]);
        }
    }

    private void ChooseGhost(IGameLogic gameLogic, MushroomGroupLogic groupLogic)
    {
        foreach (var mushroom in m_tileObjects)
        {
            if (groupLogic.FindFreeNeighbour(mushroom, gameLogic) is { } cell)
            {
                m_GhostX = cell.x;
                m_GhostY = cell.y;
                m_hasGhostBeenUsedInForcingMushroomGrow = false;
                return;
            }
        }
    }

    private void Grow(IGameLogic gameLogic, MushroomGroupLogic groupLogic)
    {
        // The cell may have been taken since it was chosen; SpreadToLocation then returns false
        // and the neighbours are tried.
        if (HasGhostMushroom && groupLogic.SpreadToLocation(m_GhostX, m_GhostY, gameLogic))
        {
            return;
        }

        foreach (var mushroom in m_tileObjects)
        {
            if (groupLogic.SpreadToRandomNeighbour(mushroom, gameLogic))
            {
                return;
            }
        }
    }
}
