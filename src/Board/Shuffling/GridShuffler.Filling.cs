/*
 * Gives each open cell of a row a piece, trying strict rules first and looser ones after.
 * PlaceNonMatchingMatchable goes through the types in list order and takes the first that passes.
 * If that type has run out, PlaceBySwapping fetches a piece of it from a filled cell and leaves
 * another type there. The checks go through CompletesPattern, which compares the pattern tables
 * with the board as filled so far.
 */
namespace Plumora.Board;

/// <summary>Filling the other cells row by row, so that no line is ready and, if possible, no further move appears.</summary>
public sealed partial class GridShuffler
{
    /// <summary>
    /// Returns false as soon as one cell can't be filled even by the loosest rule; cells filled
    /// before it stay filled.
    /// </summary>
    private bool PlaceMatchables(int y)
    {
        for (int x = 0; x < m_width; x++)
        {
            if (!NeedsPiece(x, y))
            {
                continue;
            }

            // Best with no piece of its colour around it, else at least without a new move, at last only without a line.
            BoardSort.Sort(m_tileObjectsList);
            // Without m_validateAllMatches both strict attempts are skipped, and only ready lines
            // are avoided.
            bool placed = m_validateAllMatches
                && ((IsBalanced() && PlaceNonMatchingMatchable(x, y, checkMoves: true, checkNeighbours: true))
                    || PlaceNonMatchingMatchable(x, y, checkMoves: true, checkNeighbours: false));
            if (!placed && !PlaceNonMatchingMatchable(x, y, checkMoves: false, checkNeighbours: false))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Decides whether the stock is mixed enough to keep equal types apart. Lists of 5, 2, 2 and 1
    /// fail, with 3 pairs and a longest list of 5; lists of 5, 2, 2 and 2 pass with 4 pairs.
    /// </summary>
    private bool IsBalanced()
    {
        int pairs = 0;
        int most = 0;
        foreach (var list in m_tileObjectsList)
        {
            pairs += list.Count >= 2 ? 1 : 0;
            most = Math.Max(most, list.Count);
        }

        return pairs > 3 || most <= 3;
    }

    private bool PlaceNonMatchingMatchable(int x, int y, bool checkMoves, bool checkNeighbours)
    {
        foreach (var list in m_tileObjectsList)
        {
            // Tested before a piece is popped, so a refused type needs no putting back.
            if ((checkNeighbours && HasNeighbourOfType(x, y, list.Type))
                || !ValidatePlacement(x, y, list.Type, checkMoves))
            {
                continue;
            }

            if (list.Pop() is { } tileObject)
            {
                PlaceTileObject(x, y, tileObject);
                return true;
            }

            // Reached when the type would fit but its list is empty.
            if (PlaceBySwapping(x, y, list.Type, checkMoves))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// If red fits here but has run out, a blue piece takes the place of an earlier red one, and
    /// that red one comes here. The wanted type can't be its own replacement, because its list is
    /// empty.
    /// </summary>
    private bool PlaceBySwapping(int x, int y, TileObject.Type wantedType, bool checkMoves)
    {
        foreach (var list in m_tileObjectsList)
        {
            if (list.Pop() is not { } replacement)
            {
                continue;
            }

            if (FindCellToSwap(wantedType, list.Type, checkMoves) is { } cell
                && m_grid.RemoveTopTileObject(cell.x, cell.y) is { } wanted)
            {
                PlaceTileObject(cell.x, cell.y, replacement);
                PlaceTileObject(x, y, wanted);
                return true;
            }

            // No cell could take this type, so the piece returns to its list before the next one
            // is tried.
            list.Add(replacement);
        }

        return false;
    }

    /// <summary>
    /// Looks for a placed piece of the wanted type whose cell could hold the replacement. The scan
    /// ends at the first cell still waiting for a piece, so only cells before it in row order can
    /// swap.
    /// </summary>
    private IntVec2? FindCellToSwap(TileObject.Type wantedType, TileObject.Type replacementType, bool checkMoves)
    {
        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                if (NeedsPiece(x, y))
                {
                    return null;
                }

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

    /// <summary>
    /// Swapping out a piece of a prepared move would destroy that move.
    /// </summary>
    private bool IsPartOfOpportunity(int x, int y) =>
        m_opportunityGrid[x, y] || (m_placedMatch is { } match && match.HasPieceAt(x, y));

    private bool ValidatePlacement(int x, int y, TileObject.Type type, bool checkMoves) =>
        !CompletesPattern(s_matches, x, y, type) && !(checkMoves && CompletesPattern(s_dynamicMatches, x, y, type));

    /// <summary>
    /// Treats the cell as offset (0, 0) of each pattern and asks whether the other two pieces
    /// already lie there on the same layer. The first piece's cell must be active, since that piece
    /// makes the move, and the target must be able to receive it.
    /// </summary>
    private bool CompletesPattern(MatchPosition[] patterns, int x, int y, TileObject.Type type)
    {
        int z = m_grid.GetStaticHeight(x, y);
        foreach (var pattern in patterns)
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
    /// Offset (0, 0) counts as a hit whatever lies there, since the type is only being tried and
    /// isn't placed yet.
    /// </summary>
    private bool HoldsType(int dx, int dy, int x, int y, int z, TileObject.Type type) =>
        (dx == 0 && dy == 0) || m_grid.GetTileObjectType(x + dx, y + dy, z) == type;

    private bool IsOpenTarget(int x, int y, int z) =>
        IsActive(x, y) && m_grid.GetStaticHeight(x, y) == z && !m_grid.GetTopTileObjectInIce(x, y);

    private bool NeedsPiece(int x, int y) => m_collectedGrid[x, y] && !m_placedGrid[x, y];

    /// <summary>Whether a piece of that type lies around the cell; those of the cell's own match don't count.</summary>
    private bool HasNeighbourOfType(int x, int y, TileObject.Type type, MatchPosition? ownMatch = null)
    {
        int z = m_grid.GetStaticHeight(x, y);
        for (int row = y - 1; row <= y + 1; row++)
        {
            for (int column = x - 1; column <= x + 1; column++)
            {
                bool isOwn = (column == x && row == y) || ownMatch?.HasPieceAt(column, row) == true;
                if (!isOwn && m_grid.GetTileObjectType(column, row, z) == type)
                {
                    return true;
                }
            }
        }

        return false;
    }
}
