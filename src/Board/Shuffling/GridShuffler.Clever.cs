/*
 * Sets up possible moves where they lie close to blockers with little health. CalculateDamageGrids
 * rates the surroundings of each cell, and ShuffleNextStepNewAlgorithm relies on those ratings,
 * then counts usable neighbours and weighs the cells. Each pass asks FindBestMatch for the
 * heaviest place that is still free, and PlaceBestMatch fills it with three pieces from the first
 * list that suits. Placed cells are marked in m_opportunityGrid, which keeps later matches off
 * them.
 */
namespace Plumora.Board;

/// <summary>Placing move opportunities next to the weakest blockers, so that the matches damage them.</summary>
public sealed partial class GridShuffler
{
    private const int MostMatchesPerShuffle = 5;
    /// <summary>
    /// Lower than NoLine, so that a search starting from NoWeight accepts any cell that was
    /// weighed.
    /// </summary>
    private const float NoWeight = float.MinValue;
    private const float NoLine = int.MinValue;

    /// <summary>
    /// The four grids start empty and need at least m_width by m_height cells before the methods
    /// below fill them.
    /// </summary>
    private float[,] m_damageGrid = new float[0, 0];
    private float[,] m_damageGridForNeighbours = new float[0, 0];
    private int[,] m_neighbourGrid = new int[0, 0];
    private float[,] m_weightedGrid = new float[0, 0];

    private bool ShuffleNextStepNewAlgorithm()
    {
        // Comes first, as the weights are worked out only for cells with 3 or 4 neighbours in this
        // grid.
        CalculateNeighbourGrid();
        CalculateWeightedGridBasedOnImprovedAlgorithm();
        // Counted before anything is placed, since placing takes pieces out of the lists.
        int availableMatches = CountAvailableMatches();
        DrawMatchesForShuffle();

        int placed = 0;
        // Each pass places one match at most, and a pass that fails still uses up its turn.
        for (int pass = 0; pass < m_MatchesForShuffle; pass++)
        {
            PermuteTileObjectLists();
            if (CountAvailableMatches() == 0 || CalculateBestAvailableMatchBasedOnAlgorithm() is not { } match)
            {
                break;
            }

            placed += PlaceBestMatch(match) ? 1 : 0;
            if (placed >= availableMatches || placed >= m_MatchesForShuffle)
            {
                break;
            }
        }

        // One placed match is enough for success, even if more were drawn.
        return placed > 0;
    }

    /// <summary>
    /// Both limits can be drawn: 2 and 4 give a range of 3, and so 2, 3 or 4. A draw outside 1 to
    /// 5, or a maximum below the minimum, leaves the earlier m_MatchesForShuffle in force.
    /// </summary>
    private void DrawMatchesForShuffle()
    {
        int range = m_maximumMatchesPerShuffle - m_minimumMatchesPerShuffle + 1;
        if (range < 1)
        {
            return;
        }

        int drawn = m_minimumMatchesPerShuffle + m_random.NextInt(range);
        if (drawn is >= 1 and <= MostMatchesPerShuffle)
        {
            m_MatchesForShuffle = drawn;
        }
    }

    /// <summary>
    /// Whole triples of one type: lists of 7, 4 and 2 pieces give 2 + 1 + 0 = 3.
    /// </summary>
    private int CountAvailableMatches()
    {
        int count = 0;
        foreach (var list in m_tileObjectsList)
        {
            count += list.Count / 3;
        }

        return count;
    }

    /// <summary>
    /// Swaps each list with one at or before its place. PlaceBestMatch takes the first list that
    /// suits, so without this the order of the lists would decide the type.
    /// </summary>
    private void PermuteTileObjectLists()
    {
        for (int i = m_tileObjectsList.Count - 1; i > 0; i--)
        {
            int other = m_random.NextInt(i + 1);
            (m_tileObjectsList[i], m_tileObjectsList[other]) = (m_tileObjectsList[other], m_tileObjectsList[i]);
        }
    }

    private bool PlaceBestMatch(MatchPosition match)
    {
        foreach (var list in m_tileObjectsList)
        {
            if (list.Count < 3)
            {
                continue;
            }

            // A failure to place gives up this position altogether; only a failed line test lets
            // the next type try it.
            if (!PlaceMatch(list, match))
            {
                return false;
            }

            // Marked before the line test. The target is marked too, so no later match can use the
            // cell that must receive the moving piece.
            m_opportunityGrid[match.m_x1, match.m_y1] = true;
            m_opportunityGrid[match.m_x2, match.m_y2] = true;
            m_opportunityGrid[match.m_x3, match.m_y3] = true;
            m_opportunityGrid[match.m_targetX, match.m_targetY] = true;
            if (PassesLineTest(match, list.Type))
            {
                return true;
            }

            TakeMatchBack(list, match);
        }

        return false;
    }

    private void CalculateDamageGrids()
    {
        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                m_damageGrid[x, y] = CalculateDamage(x, y);
            }
        }

        // Needs a second pass, because a cell adds up neighbours that the first pass may not have
        // reached yet. Between blockers of health 1 and 2 a cell gets 1 + 0.5 = 1.5.
        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                m_damageGridForNeighbours[x, y] =
                    0f + GetDamage(x, y + 1) + GetDamage(x, y - 1) + GetDamage(x - 1, y) + GetDamage(x + 1, y);
            }
        }
    }

    private float GetDamage(int x, int y) => m_grid.IsInGrid(x, y) ? m_damageGrid[x, y] : 0f;

    /// <summary>
    /// Adds up the health of each piece in the stack that isn't matchable or can't move, and
    /// returns the inverse. Health 1 gives 1 and health 4 gives 0.25, so weaker blockers attract
    /// matches more. A cell without such a piece gives 0.
    /// </summary>
    private float CalculateDamage(int x, int y)
    {
        bool isBlocked = false;
        int health = 0;
        int count = m_grid.GetTileObjectCount(x, y);
        for (int z = 0; z < count; z++)
        {
            if (m_grid.GetTileObject(x, y, z) is { } tileObject
                && (!TileObject.IsMatchableType(tileObject.TileObjectType) || !IsMovable(tileObject)))
            {
                isBlocked = true;
                health += tileObject.Health;
            }
        }

        return isBlocked ? 1f / health : 0f;
    }

    private void CalculateNeighbourGrid()
    {
        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                // -1 keeps a cell that isn't collected apart from a collected one with 0
                // neighbours.
                m_neighbourGrid[x, y] = !m_collectedGrid[x, y]
                    ? -1
                    : (IsCollected(x, y + 1) ? 1 : 0) + (IsCollected(x, y - 1) ? 1 : 0)
                        + (IsCollected(x - 1, y) ? 1 : 0) + (IsCollected(x + 1, y) ? 1 : 0);
            }
        }
    }

    private void CalculateWeightedGridBasedOnImprovedAlgorithm()
    {
        for (int y = 0; y < m_height; y++)
        {
            for (int x = 0; x < m_width; x++)
            {
                // A move needs two opposite neighbours for the line and a third for the moving
                // piece, so fewer than 3 can't hold one.
                m_weightedGrid[x, y] = m_neighbourGrid[x, y] is 3 or 4 ? CalculateWeight(x, y) : NoWeight;
            }
        }
    }

    /// <summary>
    /// Takes the better of the horizontal and the vertical line through the cell, each the sum of
    /// its three cells. With 3 of 4 neighbours at least one opposite pair is complete, so NoLine is
    /// replaced.
    /// </summary>
    private float CalculateWeight(int x, int y)
    {
        float[,] damage = m_damageGridForNeighbours;
        float weight = NoLine;
        bool hasHorizontal = IsCollected(x - 1, y) && IsCollected(x + 1, y);
        if (hasHorizontal)
        {
            weight = damage[x + 1, y] + damage[x - 1, y] + damage[x, y];
        }

        if (IsCollected(x, y - 1) && IsCollected(x, y + 1))
        {
            float vertical = damage[x, y + 1] + damage[x, y - 1] + damage[x, y];
            if (!hasHorizontal || vertical > weight)
            {
                weight = vertical;
            }
        }

        return weight;
    }

    /// <summary>
    /// Returns null if the second search finds nothing either, which ends the passes.
    /// </summary>
    private MatchPosition? CalculateBestAvailableMatchBasedOnAlgorithm()
    {
        var best = FindBestMatch(mustLieOnOneLayer: false);

        // Pieces match only with others on their own layer, so that move couldn't be made: look again, for one that can.
        return best is null || LiesOnOneLayer(best) ? best : FindBestMatch(mustLieOnOneLayer: true);
    }

    /// <summary>
    /// The best weight carries over from 4 neighbours to 3, so a cell with 3 wins only if it is
    /// strictly heavier. Among equals the first one found stays.
    /// </summary>
    private MatchPosition? FindBestMatch(bool mustLieOnOneLayer)
    {
        MatchPosition? best = null;
        float bestWeight = NoWeight;
        foreach (int neighbours in (ReadOnlySpan<int>)[4, 3])
        {
            for (int y = 0; y < m_height; y++)
            {
                for (int x = 0; x < m_width; x++)
                {
                    // BuildMatchPosition may draw random numbers, so calling it before the weight
                    // test would shift the random sequence.
                    if (m_neighbourGrid[x, y] == neighbours && m_weightedGrid[x, y] > bestWeight
                        && BuildMatchPosition(x, y) is { } match && IsFree(match)
                        && (!mustLieOnOneLayer || LiesOnOneLayer(match)))
                    {
                        best = match;
                        bestWeight = m_weightedGrid[x, y];
                    }
                }
            }
        }

        return best;
    }

    private bool LiesOnOneLayer(MatchPosition match)
    {
        int z = m_grid.GetStaticHeight(match.m_x1, match.m_y1);
        return m_grid.GetStaticHeight(match.m_x2, match.m_y2) == z
            && m_grid.GetStaticHeight(match.m_x3, match.m_y3) == z
            && m_grid.GetStaticHeight(match.m_targetX, match.m_targetY) == z;
    }

    /// <summary>
    /// Makes (x, y) the target, with two pieces on opposite sides and a third that moves in from
    /// another side. For (4, 4), a horizontal line and a side of 1, the piece at (4, 5) moves
    /// between (3, 4) and (5, 4).
    /// </summary>
    private MatchPosition? BuildMatchPosition(int x, int y)
    {
        if (!IsFree(x, y))
        {
            return null;
        }

        bool horizontalFits = IsFree(x - 1, y) && IsFree(x + 1, y) && (IsFree(x, y - 1) || IsFree(x, y + 1));
        bool verticalFits = IsFree(x, y - 1) && IsFree(x, y + 1) && (IsFree(x - 1, y) || IsFree(x + 1, y));
        if (horizontalFits && verticalFits)
        {
            float centre = m_damageGridForNeighbours[x, y];
            float horizontal = GetSideValue(x + 1, y) + (GetSideValue(x - 1, y) + centre);
            float vertical = GetSideValue(x, y + 1) + (GetSideValue(x, y - 1) + centre);
            // The heavier line wins, and a random draw settles only an exact tie.
            horizontalFits = horizontal > vertical || (horizontal == vertical && IsNextDrawEven());
        }

        if (horizontalFits)
        {
            // The choice of side ignores m_opportunityGrid, so it may land on a marked cell;
            // FindBestMatch rejects such a match with IsFree.
            int moving = PickSide(GetSideValue(x, y - 1), GetSideValue(x, y + 1));
            return new MatchPosition(x, y + moving, x - 1, y, x + 1, y, x, y);
        }

        if (verticalFits)
        {
            int moving = PickSide(GetSideValue(x - 1, y), GetSideValue(x + 1, y));
            return new MatchPosition(x + moving, y, x, y - 1, x, y + 1, x, y);
        }

        return null;
    }

    /// <summary>
    /// Returns the offset of the heavier side, -1 or 1. A number is drawn only if both are equal,
    /// and an even one gives -1.
    /// </summary>
    private int PickSide(float lower, float upper)
    {
        if (lower > upper)
        {
            return -1;
        }

        return lower < upper || !IsNextDrawEven() ? 1 : -1;
    }

    private bool IsNextDrawEven() => (m_random.NextInt() & 1) == 0;

    /// <summary>
    /// NoWeight makes a side that is outside the collected cells or already filled lose against a
    /// usable one.
    /// </summary>
    private float GetSideValue(int x, int y) =>
        IsCollected(x, y) && !m_placedGrid[x, y] ? m_damageGridForNeighbours[x, y] : NoWeight;

    private bool IsFree(MatchPosition match) =>
        IsFree(match.m_x1, match.m_y1) && IsFree(match.m_x2, match.m_y2) && IsFree(match.m_x3, match.m_y3)
        && IsCollected(match.m_targetX, match.m_targetY);

    private bool IsFree(int x, int y) =>
        IsCollected(x, y) && !m_placedGrid[x, y] && !m_opportunityGrid[x, y];
}
