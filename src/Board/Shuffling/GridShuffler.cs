/*
 * Lifts the movable matchable pieces off the board and lays them out again, one step per call.
 * ShuffleInSteps prepares the state, then ShuffleNextStep collects the pieces, places a match
 * opportunity if one is wanted, and fills the board in as many further steps as it has rows.
 * Between steps the lifted pieces are held in the lists here, so the board is incomplete until the
 * run is done. A step that fails returns the lifted pieces to their old cells and ends the run.
 * Shuffle drives the same steps to the end in one call.
 */
namespace Plumora.Board;

/// <summary>Rearranges the movable matchables of a board so that no match is ready and a move is possible.</summary>
public sealed partial class GridShuffler : IGridShuffler
{
    private const int CollectStep = 1;
    private const int PlaceOpportunitiesStep = 2;
    private const int FirstFillStep = 3;

    private readonly GameRandom m_random;
    private ShufflerType m_type;
    private int m_minimumMatchesPerShuffle;
    private int m_maximumMatchesPerShuffle;
    private int m_MatchesForShuffle = 2;
    private bool m_validateAllMatches;
    private bool m_placeMatchOpportunity;
    /// <summary>
    /// 0 means idle. From FirstFillStep on, the value less FirstFillStep is the index passed to
    /// PlaceMatchables.
    /// </summary>
    private int m_shuffleStep;
    private bool m_isShufflingFailed;

    /// <summary>
    /// The lifted pieces, kept for the whole run whether placed or not, so that PutEverythingBack
    /// can find them.
    /// </summary>
    private readonly List<TileObject> m_tileObjects = [];
    private readonly SortedDictionary<TileObject.Type, TileObjectList> m_tileObjectDictionary = [];
    private readonly List<TileObjectList> m_tileObjectsList = [];
    private GameGrid m_grid = null!;
    private int m_width;
    private int m_height;
    /// <summary>
    /// True where a piece was lifted in this run; it stays true after the cell is filled again.
    /// </summary>
    private bool[,] m_collectedGrid = new bool[0, 0];
    /// <summary>
    /// True where the top piece was movable at collection, also when it isn't matchable and so was
    /// left in place.
    /// </summary>
    private bool[,] m_activeGrid = new bool[0, 0];
    private bool[,] m_placedGrid = new bool[0, 0];
    private bool[,] m_opportunityGrid = new bool[0, 0];
    private MatchPosition? m_placedMatch;

    public GridShuffler(GameRandom random, bool isNewReshuffleOn, int minimumMatches, int maximumMatches)
    {
        m_random = random;
        m_type = isNewReshuffleOn ? ShufflerType.Clever : ShufflerType.Random;
        m_minimumMatchesPerShuffle = minimumMatches;
        m_maximumMatchesPerShuffle = maximumMatches;
    }

    public bool Shuffle(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity)
    {
        ShuffleInSteps(grid, validateAllMatches, placeMatchOpportunity);
        // Each step either fails or moves the counter on, so the loop ends after at most m_height
        // + 2 steps.
        while (!GetShuffleDone())
        {
            if (!ShuffleNextStep())
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Only prepares: no piece is lifted until the first ShuffleNextStep. Start it when no run is
    /// under way, since Reset forgets lifted pieces without returning them.
    /// </summary>
    public bool ShuffleInSteps(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity)
    {
        m_validateAllMatches = validateAllMatches;
        m_placeMatchOpportunity = placeMatchOpportunity;
        InitShuffling(grid);
        m_shuffleStep = CollectStep;
        return true;
    }

    /// <summary>
    /// Returns false just for the step that fails. That step also leaves the shuffler idle, so a
    /// further call returns true without doing anything.
    /// </summary>
    public bool ShuffleNextStep()
    {
        if (GetShuffleDone())
        {
            return true;
        }

        bool succeeded = m_shuffleStep switch
        {
            CollectStep => CollectMatchables(),
            PlaceOpportunitiesStep => PlaceMatchOpportunities(),
            _ => PlaceMatchables(m_shuffleStep - FirstFillStep),
        };

        m_isShufflingFailed = !succeeded;
        if (!succeeded)
        {
            // Must come before Reset, which clears the list of lifted pieces.
            PutEverythingBack();
            Reset();
            return false;
        }

        m_shuffleStep++;
        // With height 8, steps 3 to 10 fill with indexes 0 to 7; the counter then reaches 11, and
        // 11 - 3 >= 8 ends the run.
        if (m_shuffleStep - FirstFillStep >= m_height)
        {
            Reset();
        }

        return true;
    }

    public bool GetShuffleDone() => m_shuffleStep == 0;

    /// <summary>
    /// Keeps the outcome of the last step that ran. GetShuffleDone is true after a failure as well,
    /// so a caller working in steps needs both.
    /// </summary>
    public bool IsShufflingFailed => m_isShufflingFailed;

    public void SetMaximumMatchesPerShuffle(int maximumMatches) => m_maximumMatchesPerShuffle = maximumMatches;

    public void SetMinimumMatchesPerShuffle(int minimumMatches) => m_minimumMatchesPerShuffle = minimumMatches;

    /// <summary>
    /// The type is read when collecting and again when placing opportunities, and the damage grids
    /// are calculated only in the former, so set it between runs.
    /// </summary>
    public void SetShufflerType(ShufflerType type) => m_type = type;

    private void InitShuffling(GameGrid grid)
    {
        Reset();
        m_grid = grid;
        if (m_width != grid.Width || m_height != grid.Height)
        {
            m_width = grid.Width;
            m_height = grid.Height;
            m_collectedGrid = new bool[m_width, m_height];
            m_activeGrid = new bool[m_width, m_height];
            m_placedGrid = new bool[m_width, m_height];
            m_opportunityGrid = new bool[m_width, m_height];
            m_damageGrid = new float[m_width, m_height];
            m_damageGridForNeighbours = new float[m_width, m_height];
            m_neighbourGrid = new int[m_width, m_height];
            m_weightedGrid = new float[m_width, m_height];
            // New arrays start out cleared.
            return;
        }

        Array.Clear(m_collectedGrid);
        Array.Clear(m_activeGrid);
        Array.Clear(m_placedGrid);
        Array.Clear(m_opportunityGrid);
    }

    private void Reset()
    {
        m_shuffleStep = 0;
        m_tileObjects.Clear();
        m_tileObjectDictionary.Clear();
        m_tileObjectsList.Clear();
        m_placedMatch = null;
    }

    private bool CollectMatchables()
    {
        if (m_placeMatchOpportunity && m_type == ShufflerType.Clever)
        {
            // Has to run while the pieces still lie on the board.
            CalculateDamageGrids();
        }

        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                if (m_grid.GetTopTileObject(x, y) is { } top)
                {
                    CollectTop(top, x, y);
                }
            }
        }

        bool canMakeMatch = false;
        foreach (var list in m_tileObjectDictionary.Values)
        {
            // Counted before the next two calls, so pieces that stay put help too: one movable
            // piece and two in ice of the same type make 3, which is enough.
            canMakeMatch |= list.Count > 2;
            list.RemoveStaticObjects();
            list.RemoveObjectsInIce();
            m_tileObjectsList.Add(list);
        }

        return canMakeMatch;
    }

    private void CollectTop(TileObject top, int x, int y)
    {
        bool isMovable = IsMovable(top);
        m_activeGrid[x, y] = isMovable;

        if (!top.IsMatchable)
        {
            return;
        }

        if (!m_tileObjectDictionary.TryGetValue(top.TileObjectType, out var list))
        {
            list = new TileObjectList(top.TileObjectType);
            m_tileObjectDictionary.Add(top.TileObjectType, list);
        }

        list.Add(top);
        if (isMovable)
        {
            m_tileObjects.Add(top);
            m_grid.RemoveTopTileObject(x, y);
            m_collectedGrid[x, y] = true;
            // X and Y remember the home cell, for the way to the new cell and for
            // PutEverythingBack.
            top.X = x;
            top.Y = y;
        }
    }

    /// <summary>
    /// True when no opportunity is wanted. The clever way goes first, and the plain search takes
    /// over when it finds nothing.
    /// </summary>
    private bool PlaceMatchOpportunities() =>
        !m_placeMatchOpportunity
        || (m_type == ShufflerType.Clever && ShuffleNextStepNewAlgorithm())
        || PlaceMatchOpportunity();

    private bool IsActive(int x, int y) => m_grid.IsInGrid(x, y) && m_activeGrid[x, y];

    private bool IsCollected(int x, int y) => m_grid.IsInGrid(x, y) && m_collectedGrid[x, y];

    private void PlaceTileObject(int x, int y, TileObject tileObject)
    {
        m_grid.AddTileObject(x, y, tileObject);
        // The speed is the whole distance from the old cell: from (2, 5) to (4, 1) it is 2 and -4.
        tileObject.SpeedX = x - tileObject.X;
        tileObject.SpeedY = y - tileObject.Y;
        m_placedGrid[x, y] = true;
    }

    private void PutEverythingBack()
    {
        // All placed pieces must leave before any returns, or one could land on top of another
        // that still occupies its home cell. A negative TileX means the piece is in no cell.
        foreach (var tileObject in m_tileObjects)
        {
            if (tileObject.TileX >= 0)
            {
                m_grid.RemoveTileObject(tileObject);
            }
        }

        foreach (var tileObject in m_tileObjects)
        {
            m_grid.AddTileObject(tileObject.X, tileObject.Y, tileObject);
            tileObject.SpeedX = 0;
            tileObject.SpeedY = 0;
        }
    }

    /// <summary>
    /// RemoveStaticObjects and RemoveObjectsInIce filter by the same two conditions, so the lists
    /// end up with just the lifted pieces. Change them together.
    /// </summary>
    private static bool IsMovable(TileObject tileObject) => tileObject.CanMove && !tileObject.IsInIce;
}
