/*
 * Puts three pieces of one type into a pattern from s_dynamicMatches, so that a single swap lines
 * them up. PlaceMatchOpportunity draws one start cell and searches the board from it, first
 * refusing spots that HasNeighbourOfType reports, then, if nothing was found, accepting spots that
 * pass the line test. The cells are filled from the lifted pieces of a TileObjectList, and a
 * failed try hands its pieces back before the next pattern is tested. On success the pieces stay
 * on the grid, marked in m_placedGrid, and m_placedMatch holds their cells.
 */
namespace Plumora.Board;

/// <summary>Placing three pieces so that one swap makes a line: the plain way, from a random start cell.</summary>
public sealed partial class GridShuffler
{
    private bool PlaceMatchOpportunity()
    {
        int startX = m_random.NextInt(m_width);
        int startY = m_random.NextInt(m_height);
        return SearchMatchOpportunity(startX, startY, true) || SearchMatchOpportunity(startX, startY, false);
    }

    private bool SearchMatchOpportunity(int startX, int startY, bool checkNeighbours)
    {
        BoardSort.Sort(m_tileObjectsList);
        foreach (var list in m_tileObjectsList)
        {
            // TileObjectList.CompareTo ranks longer lists first, so once one is empty the rest are
            // empty too.
            if (list.Count == 0)
            {
                return false;
            }

            for (int row = 0; row < m_height; row++)
            {
                for (int column = 0; column < m_width; column++)
                {
                    // Wrapping round the edges tries each cell once whatever the start: with width
                    // 5 and startX 3 the columns run 3, 4, 0, 1, 2.
                    int x = (startX + column) % m_width;
                    int y = (startY + row) % m_height;
                    if (PlaceMatchOpportunityAt(list, x, y, checkNeighbours))
                    {
                        return true;
                    }
                }
            }
        }

        return false;
    }

    private bool PlaceMatchOpportunityAt(TileObjectList list, int x, int y, bool checkNeighbours)
    {
        foreach (var pattern in s_dynamicMatches)
        {
            if (!Fits(pattern, x, y, list.Type))
            {
                continue;
            }

            var match = pattern.At(x, y);
            if ((checkNeighbours && HasNeighbourOfType(match, list.Type)) || !PlaceMatch(list, match))
            {
                continue;
            }

            // The strict search has tested the neighbours before placing. The second search tests
            // the three cells only now, with the pieces on the grid, and has to undo the placement
            // when they fail.
            if (checkNeighbours || PassesLineTest(match, list.Type))
            {
                return true;
            }

            TakeMatchBack(list, match);
        }

        return false;
    }

    private bool Fits(MatchPosition pattern, int x, int y, TileObject.Type type)
    {
        int x1 = x + pattern.m_x1;
        int y1 = y + pattern.m_y1;
        int x2 = x + pattern.m_x2;
        int y2 = y + pattern.m_y2;
        int x3 = x + pattern.m_x3;
        int y3 = y + pattern.m_y3;
        // The first cell must have been emptied, so at least one lifted piece goes in. The other
        // two may keep a fitting piece that still lies there.
        if (!IsCollected(x1, y1) || !IsCollectedOrHolds(x2, y2, type) || !IsCollectedOrHolds(x3, y3, type))
        {
            return false;
        }

        // Pieces match only with others on their own layer.
        int z = m_grid.GetStaticHeight(x1, y1);
        return m_grid.GetStaticHeight(x2, y2) == z && m_grid.GetStaticHeight(x3, y3) == z
            && IsOpenTarget(x + pattern.m_targetX, y + pattern.m_targetY, z);
    }

    private bool IsCollectedOrHolds(int x, int y, TileObject.Type type) =>
        IsCollected(x, y) || (m_grid.GetTopTileObject(x, y) is { IsDry: false } top && top.TileObjectType == type);

    private bool HasNeighbourOfType(MatchPosition match, TileObject.Type type) =>
        HasNeighbourOfType(match.m_x1, match.m_y1, type, match)
        || HasNeighbourOfType(match.m_x2, match.m_y2, type, match)
        || HasNeighbourOfType(match.m_x3, match.m_y3, type, match);

    private bool PassesLineTest(MatchPosition match, TileObject.Type type) =>
        ValidatePlacement(match.m_x1, match.m_y1, type, false)
        && ValidatePlacement(match.m_x2, match.m_y2, type, false)
        && ValidatePlacement(match.m_x3, match.m_y3, type, false);

    private bool PlaceMatch(TileObjectList list, MatchPosition match)
    {
        m_placedMatch = match;
        if (PlaceMatchPiece(list, match.m_x1, match.m_y1)
            && PlaceMatchPiece(list, match.m_x2, match.m_y2)
            && PlaceMatchPiece(list, match.m_x3, match.m_y3))
        {
            return true;
        }

        // One or two pieces may already be on the grid when a later cell fails.
        TakeMatchBack(list, match);
        return false;
    }

    private bool PlaceMatchPiece(TileObjectList list, int x, int y)
    {
        // Fits let this cell through for the piece lying in it, so it counts as placed and the
        // list gives nothing.
        if (!m_collectedGrid[x, y])
        {
            return true;
        }

        if (m_placedGrid[x, y] || list.PopForMatch() is not { } tileObject)
        {
            return false;
        }

        PlaceTileObject(x, y, tileObject);
        return true;
    }

    private void TakeMatchBack(TileObjectList list, MatchPosition match)
    {
        TakeMatchPieceBack(list, match.m_x1, match.m_y1);
        TakeMatchPieceBack(list, match.m_x2, match.m_y2);
        TakeMatchPieceBack(list, match.m_x3, match.m_y3);
        m_placedMatch = null;
    }

    private void TakeMatchPieceBack(TileObjectList list, int x, int y)
    {
        if (!m_collectedGrid[x, y] || !m_placedGrid[x, y])
        {
            return;
        }

        m_placedGrid[x, y] = false;
        m_opportunityGrid[x, y] = false;
        if (m_grid.RemoveTopTileObject(x, y) is { } tileObject)
        {
            // Returned pieces join the end of the list: [A, B, C] goes out as C, B, A, comes back
            // as [C, B, A], and A is next.
            list.Add(tileObject);
        }
    }
}
