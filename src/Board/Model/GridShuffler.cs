/*
 * Rearranges pieces in numbered steps, so a caller can spread the work over time or let Shuffle
 * run it to the end. ShuffleInSteps prepares the state; ShuffleNextStep then lifts the movable
 * matchables off the board, places a match opportunity if one is wanted, and fills one row per
 * call. Filling takes pieces that complete no match and swaps with placed ones when a type has run
 * out. If a step fails, the lifted pieces return to the places kept in their X and Y.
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
    /// 0 means idle. From FirstFillStep on, the row to fill is the step minus FirstFillStep.
    /// </summary>
    private int m_shuffleStep;
    private bool m_isShufflingFailed;

    /// <summary>
    /// The lifted pieces, kept until Reset so that PutEverythingBack can restore them.
    /// </summary>
    private readonly List<TileObject> m_tileObjects = [];
    private readonly SortedDictionary<TileObject.Type, TileObjectList> m_tileObjectDictionary = [];
    private readonly List<TileObjectList> m_tileObjectsList = [];
    private GameGrid m_grid = null!;
    private int m_width;
    private int m_height;
    private bool[,] m_collectedGrid = new bool[0, 0];
    /// <summary>
    /// Marks cells whose top piece can move, matchable or not. m_collectedGrid marks only the cells
    /// that were emptied.
    /// </summary>
    private bool[,] m_activeGrid = new bool[0, 0];
    private bool[,] m_placedGrid = new bool[0, 0];
    private bool[,] m_newShufflePartOfExistingMatchGrid = new bool[0, 0];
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
        while (!GetShuffleDone())
        {
            if (!ShuffleNextStep())
            {
                return false;
            }
        }

        return true;
    }

    public bool ShuffleInSteps(GameGrid grid, bool validateAllMatches, bool placeMatchOpportunity)
    {
        m_validateAllMatches = validateAllMatches;
        m_placeMatchOpportunity = placeMatchOpportunity;
        InitShuffling(grid);
        m_shuffleStep = CollectStep;
        return true;
    }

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

        // GetShuffleDone is true after a failure too, so only this flag or the return value tells
        // the outcomes apart.
        m_isShufflingFailed = !succeeded;
        if (!succeeded)
        {
            // Must come before Reset, which clears the list of lifted pieces.
            PutEverythingBack();
            Reset();
            return false;
        }

        m_shuffleStep++;
        // With a height of 9, steps 3 to 11 fill rows 0 to 8; step 12 gives 9 and ends the
        // shuffle.
        if (m_shuffleStep - FirstFillStep >= m_height)
        {
            Reset();
        }

        return true;
    }

    public bool GetShuffleDone() => m_shuffleStep == 0;

    public bool IsShufflingFailed => m_isShufflingFailed;

    public void SetMaximumMatchesPerShuffle(int maximumMatches) => m_maximumMatchesPerShuffle = maximumMatches;

    public void SetMinimumMatchesPerShuffle(int minimumMatches) => m_minimumMatchesPerShuffle = minimumMatches;

    public void SetShufflerType(ShufflerType type) => m_type = type;

    private void InitShuffling(GameGrid grid)
    {
        Reset();
        m_grid = grid;
        // New arrays start out false, so the clearing below is needed only when arrays of the same
        // size are reused.
        if (m_width != grid.Width || m_height != grid.Height)
        {
            m_width = grid.Width;
            m_height = grid.Height;
            m_collectedGrid = new bool[m_width, m_height];
            m_activeGrid = new bool[m_width, m_height];
            m_placedGrid = new bool[m_width, m_height];
            m_newShufflePartOfExistingMatchGrid = new bool[m_width, m_height];
            m_damageGrid = new float[m_width, m_height];
            m_damageGridForNeighbours = new float[m_width, m_height];
            m_neighbourGrid = new int[m_width, m_height];
            m_weightedGrid = new float[m_width, m_height];
            return;
        }

        Array.Clear(m_collectedGrid);
        Array.Clear(m_activeGrid);
        Array.Clear(m_placedGrid);
        Array.Clear(m_newShufflePartOfExistingMatchGrid);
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
        // Runs before the loop lifts any piece, while the board is still complete.
        if (m_placeMatchOpportunity && m_type == ShufflerType.Clever)
        {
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
        foreach (TileObjectList list in m_tileObjectDictionary.Values)
        {
            // Counted before the next two calls, so pieces that stay put count too: two movable
            // ones and one in ice make 3, enough for a match. If no type reaches 3, the shuffle
            // fails.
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
        // A movable piece that isn't matchable still makes its cell active, since a pattern may
        // need that cell as its target.
        m_activeGrid[x, y] = isMovable;

        if (!top.IsMatchable)
        {
            return;
        }

        if (!m_tileObjectDictionary.TryGetValue(top.TileObjectType, out TileObjectList? list))
        {
            list = new TileObjectList(top.TileObjectType);
            m_tileObjectDictionary.Add(top.TileObjectType, list);
        }

        // A matchable that can't move joins the list for the count but stays on the board.
        list.Add(top);
        if (isMovable)
        {
            m_tileObjects.Add(top);
            m_grid.RemoveTopTileObject(x, y);
            m_collectedGrid[x, y] = true;
            // Keeps the old place for PutEverythingBack and for the distance set in
            // PlaceTileObject.
            top.X = x;
            top.Y = y;
        }
    }

    /// <summary>
    /// Succeeds at once when no opportunity is wanted. PlaceMatchOpportunity steps in when the
    /// clever way fails or isn't selected.
    /// </summary>
    private bool PlaceMatchOpportunities() =>
        !m_placeMatchOpportunity
        || (m_type == ShufflerType.Clever && ShuffleNextStepNewAlgorithm())
        || PlaceMatchOpportunity();

    private bool PlaceMatchables(int y)
    {
        for (int x = 0; x < m_width; x++)
        {
            if (!NeedsPiece(x, y))
            {
                continue;
            }

            // Sorted anew for each cell, because each placement changes the lists.
            BoardSort.Sort(m_tileObjectsList);
            // Demands are dropped one by one: first no match, no possible move and no equal
            // neighbour; then no match and no possible move; finally no match alone. If even that
            // fails, the whole shuffle is undone.
            bool placed = m_validateAllMatches
                && ((IsBalanced() && PlaceNonMatchingMatchable(x, y, true, true))
                    || PlaceNonMatchingMatchable(x, y, true, false));
            if (!placed && !PlaceNonMatchingMatchable(x, y, false, false))
            {
                return false;
            }
        }

        return true;
    }

    private bool IsBalanced()
    {
        int pairs = 0;
        int most = 0;
        foreach (TileObjectList list in m_tileObjectsList)
        {
            pairs += list.Count >= 2 ? 1 : 0;
            most = Math.Max(most, list.Count);
        }

        // Decides whether equal pieces can be kept apart. Counts of 6, 4, 2 and 1 give 3 pairs and
        // a most of 6, so false; 3, 3 and 2 pass because most is 3.
        return pairs > 3 || most <= 3;
    }

    private bool PlaceNonMatchingMatchable(int x, int y, bool checkMoves, bool checkNeighbours)
    {
        foreach (TileObjectList list in m_tileObjectsList)
        {
            if ((checkNeighbours && HasNeighbourOfType(x, y, list.Type))
                || !ValidatePlacement(x, y, list.Type, checkMoves))
            {
                continue;
            }

            // An empty list gives null, and the type can then only come from a cell filled
            // earlier.
            if (list.Pop() is { } tileObject)
            {
                PlaceTileObject(x, y, tileObject);
                return true;
            }

            if (PlaceBySwapping(x, y, list.Type, checkMoves))
            {
                return true;
            }
        }

        return false;
    }

    private bool PlaceBySwapping(int x, int y, TileObject.Type wantedType, bool checkMoves)
    {
        foreach (TileObjectList list in m_tileObjectsList)
        {
            if (list.Pop() is not { } replacement)
            {
                continue;
            }

            // The replacement goes where the wanted piece lay and the wanted piece comes here, so
            // the number of each type is kept.
            if (FindCellToSwap(wantedType, list.Type, checkMoves) is { } cell
                && m_grid.RemoveTopTileObject(cell.x, cell.y) is { } wanted)
            {
                PlaceTileObject(cell.x, cell.y, replacement);
                PlaceTileObject(x, y, wanted);
                return true;
            }

            // No swap was made, so the piece returns to its list; otherwise it would be lost to
            // the board.
            list.Add(replacement);
        }

        return false;
    }

    private IntVec2? FindCellToSwap(TileObject.Type wantedType, TileObject.Type replacementType, bool checkMoves)
    {
        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                // Rows are filled in this same order, so the first cell still waiting ends the
                // search.
                if (NeedsPiece(x, y))
                {
                    return null;
                }

                // Pieces of a placed opportunity are left alone, as taking one away would destroy
                // it.
                if (m_placedGrid[x, y] && !IsPartOfOpportunity(x, y)
                    && m_grid.GetTopTileObjectType(x, y) == wantedType
                    && ValidatePlacement(x, y, replacementType, checkMoves))
                {
                    return new IntVec2(x, y);
                }
            }
        }

        return null;
    }

    private bool IsPartOfOpportunity(int x, int y) =>
        m_newShufflePartOfExistingMatchGrid[x, y] || (m_placedMatch is { } match && match.HasPieceAt(x, y));

    private bool ValidatePlacement(int x, int y, TileObject.Type type, bool checkMoves) =>
        !CompletesPattern(s_matches, x, y, type) && !(checkMoves && CompletesPattern(s_dynamicMatches, x, y, type));

    private bool CompletesPattern(MatchPosition[] patterns, int x, int y, TileObject.Type type)
    {
        // Patterns hold offsets from the tried cell, and pieces count only at its static height.
        // The first piece's cell must also be active and the target open, or the pattern isn't
        // complete.
        int z = m_grid.GetStaticHeight(x, y);
        foreach (MatchPosition pattern in patterns)
        {
            if (HoldsType(pattern.m_x1, pattern.m_y1, x, y, z, type)
                && HoldsType(pattern.m_x2, pattern.m_y2, x, y, z, type)
                && HoldsType(pattern.m_x3, pattern.m_y3, x, y, z, type)
                && IsActive(x + pattern.m_x1, y + pattern.m_y1)
                && IsOpenTarget(x + pattern.m_targetX, y + pattern.m_targetY, z))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Offset 0, 0 is the tried cell itself, which counts as holding the type although the piece
    /// isn't there yet.
    /// </summary>
    private bool HoldsType(int dx, int dy, int x, int y, int z, TileObject.Type type) =>
        (dx == 0 && dy == 0) || m_grid.GetTileObjectType(x + dx, y + dy, z) == type;

    private bool IsOpenTarget(int x, int y, int z) =>
        IsActive(x, y) && m_grid.GetStaticHeight(x, y) == z && !m_grid.GetTopTileObjectInIce(x, y);

    private bool IsActive(int x, int y) => m_grid.IsInGrid(x, y) && m_activeGrid[x, y];

    private bool IsCollected(int x, int y) => m_grid.IsInGrid(x, y) && m_collectedGrid[x, y];

    /// <summary>
    /// Has no bounds check, unlike IsActive and IsCollected, so x and y must lie in the grid.
    /// </summary>
    private bool NeedsPiece(int x, int y) => m_collectedGrid[x, y] && !m_placedGrid[x, y];

    /// <summary>
    /// Checks the eight surrounding cells at the static height of the middle one.
    /// </summary>
    private bool HasNeighbourOfType(int x, int y, TileObject.Type type)
    {
        int z = m_grid.GetStaticHeight(x, y);
        for (int dy = -1; dy <= 1; dy++)
        {
            for (int dx = -1; dx <= 1; dx++)
            {
                if ((dx != 0 || dy != 0) && m_grid.GetTileObjectType(x + dx, y + dy, z) == type)
                {
                    return true;
                }
            }
        }

        return false;
    }

    private void PlaceTileObject(int x, int y, TileObject tileObject)
    {
        m_grid.AddTileObject(x, y, tileObject);
        // Speed takes the distance from the old place: moving from 2, 5 to 4, 1 gives 2 and -4.
        tileObject.SpeedX = x - tileObject.X;
        tileObject.SpeedY = y - tileObject.Y;
        m_placedGrid[x, y] = true;
    }

    private void PutEverythingBack()
    {
        // The placed pieces all come off before any goes back, since an old place may hold another
        // lifted piece.
        foreach (TileObject tileObject in m_tileObjects)
        {
            if (tileObject.TileX >= 0)
            {
                m_grid.RemoveTileObject(tileObject);
            }
        }

        foreach (TileObject tileObject in m_tileObjects)
        {
            m_grid.AddTileObject(tileObject.X, tileObject.Y, tileObject);
            tileObject.SpeedX = 0;
            tileObject.SpeedY = 0;
        }
    }

    private static bool IsMovable(TileObject tileObject) => tileObject.CanMove && !tileObject.IsInIce;
}
