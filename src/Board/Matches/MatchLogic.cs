/*
 * Measures how far a colour reaches from a cell along its row and column, turns the lengths into a
 * match type and, if squares are on, looks for a two-by-two block when the lines give at most
 * three. GetMatch builds a full Match, while FindMatchType runs the same tests and returns only
 * the type. All piece lookups of the search go through ReadTile, which exchanges two cells while a
 * swap is tried, so the board itself isn't touched. A caller applies the swap, asks, and then has
 * to cancel it, or later searches would still see it. The collecting lists are shared by all
 * searches, so one instance can't run two at once.
 */
namespace Plumora.Board;

/// <summary>Finds the match at a cell, on the board as it is or as it would be after one swap.</summary>
public class MatchLogic : IMatchLogic
{
    /// <summary>
    /// Reused buffers, filled in step: the piece and the cell at the same index belong together,
    /// which Match relies on to detect a swap.
    /// </summary>
    private readonly List<TileObject> m_collectedObjects = [];
    private readonly List<IGridTile> m_collectedTiles = [];
    /// <summary>
    /// The two cells whose contents ReadTile exchanges; they are set and cleared together, and null
    /// means that no swap is being tried.
    /// </summary>
    private GridTile? m_tileSwitchSource;
    private GridTile? m_tileSwitchTarget;
    private bool m_isSquareMatchOn;

    public MatchLogic(bool isSquareMatchOn) => m_isSquareMatchOn = isSquareMatchOn;

    public virtual bool ApplyTemporaryTopTileSwitch(GameGrid grid, int sourceX, int sourceY, int targetX, int targetY)
    {
        var source = grid.GetTopTileObject(sourceX, sourceY);
        var target = grid.GetTopTileObject(targetX, targetY);
        // Two pieces may change places only on the same layer. With one empty cell, the remaining
        // piece has to lie on layer 0 and the empty cell has to be interactive; two empty cells
        // are refused.
        bool allowed = (source, target) switch
        {
            (not null, not null) => source.CanMove && target.CanMove && source.IsSingleTile && target.IsSingleTile
                && source.Z == target.Z,
            (not null, null) => CanMoveIntoEmpty(source, grid, targetX, targetY),
            (null, not null) => CanMoveIntoEmpty(target, grid, sourceX, sourceY),
            _ => false,
        };

        // A refused swap leaves the fields as they were, so only a true result needs
        // CancelTemporaryTopTileSwitch.
        if (allowed)
        {
            m_tileSwitchSource = grid.GetTileInternal(sourceX, sourceY);
            m_tileSwitchTarget = grid.GetTileInternal(targetX, targetY);
        }

        return allowed;
    }

    public virtual void CancelTemporaryTopTileSwitch()
    {
        m_tileSwitchSource = null;
        m_tileSwitchTarget = null;
    }

    public virtual Match? GetMatch(GameGrid grid, int x, int y, bool ignoreRest)
    {
        var match = GetLineMatch(grid, x, y, ignoreRest);
        // A square outranks only a line of three. Longer lines and crossings stand, and the line
        // of three is still the answer when no square is found.
        bool isWeakerThanSquare = match is null or { MatchType: Match.Type.Line3 };
        return m_isSquareMatchOn && isWeakerThanSquare ? FindSquareMatch(grid, x, y, ignoreRest) ?? match : match;
    }

    /// <summary>
    /// Has to agree with GetMatch when rest is ignored, because MatchSuggester picks moves by this
    /// type and builds their matches later. It avoids the lists and the Match object, which pays
    /// off when many swaps are tried.
    /// </summary>
    public virtual Match.Type FindMatchType(GameGrid grid, int x, int y)
    {
        var type = MeasureLines(grid, x, y, true, out _);
        return m_isSquareMatchOn && type <= Match.Type.Line3 && HasSquare(grid, x, y) ? Match.Type.Square4 : type;
    }

    public virtual bool CheckMatch(GameGrid grid, int x, int y) => GetMatch(grid, x, y, true) is not null;

    public virtual bool ContainsMatches(GameGrid grid)
    {
        foreach (var tile in grid.Tiles)
        {
            // The survey's quick answer comes first, so the full search runs only on cells that
            // may match.
            if (grid.Survey.Matches.MayMatch(tile.X, tile.Y) && CheckMatch(grid, tile.X, tile.Y))
            {
                return true;
            }
        }

        return false;
    }

    public virtual void SetIsSquareMatchOn(bool isSquareMatchOn) => m_isSquareMatchOn = isSquareMatchOn;

    /// <summary>Lets a variant widen a match. Cells without three or four of a colour together aren't even looked at.</summary>
    public virtual void GetAdditionalMatchShapes(GameGrid grid, int x, int y, int z, TileObject.Type matchableType,
        ref int horizontalLength, ref int verticalLength, ref int left, ref int down, ref int right, ref int up)
    {
    }

    public virtual void CollectAdditionalMatchedTiles(GameGrid grid, int x, int y, int z,
        List<TileObject> tileObjects, List<IGridTile> tiles,
        int horizontalLength, int verticalLength, int left, int down, int right, int up)
    {
    }

    /// <summary>
    /// (x1, y1) and (x2, y2) are the left cells of the square's two rows; each right cell is one
    /// column further. The second row may lie above or below the first.
    /// </summary>
    public virtual Match? GetSquareMatch(GameGrid grid, int x1, int y1, int x2, int y2, bool ignoreRest)
    {
        if (!IsSquare(grid, x1, y1, x2, y2))
        {
            return null;
        }

        var first = GetTileObject(grid, x1, y1, 0)!;
        int z = first.Z;
        m_collectedObjects.Clear();
        m_collectedTiles.Clear();
        // The square's own four cells go in first, since CollectConnectedTileObjects starts from
        // the entries 0 to 3.
        Collect(grid, x1, y1, z);
        Collect(grid, x1 + 1, y1, z);
        Collect(grid, x2, y2, z);
        Collect(grid, x2 + 1, y2, z);
        CollectConnectedTileObjects(grid, first.TileObjectType);
        return new Match(Match.Type.Square4, m_collectedObjects, m_collectedTiles, grid);
    }

    public virtual Match.Type GetMatchType(int horizontalLength, int verticalLength,
        bool centeredHorizontally, bool centeredVertically)
    {
        // Five in a row wins over a crossing, so lengths of 5 and 3 give Line5, not T5.
        if (horizontalLength > 4 || verticalLength > 4)
        {
            return Match.Type.Line5;
        }

        if (horizontalLength != 1 && verticalLength != 1)
        {
            // Centred means that the line goes on at both sides of the cell. One piece left, one
            // right and two above give T5; two left and two above give L5, with the cell in the
            // corner.
            return centeredHorizontally || centeredVertically ? Match.Type.T5 : Match.Type.L5;
        }

        return (horizontalLength * verticalLength) switch
        {
            3 => Match.Type.Line3,
            4 => Match.Type.Line4,
            _ => Match.Type.Empty,
        };
    }

    private bool IsSquare(GameGrid grid, int x1, int y1, int x2, int y2)
    {
        var first = GetTileObject(grid, x1, y1, 0);
        var second = first is { IsMatchable: true, IsDry: false } ? GetTileObject(grid, x2, y2, 0) : null;
        // GetMatchCount starts beside the cell it is given, so both left corners are tested here
        // and the counts only confirm their right neighbours. Both corners are read on layer 0.
        return first is not null && second is { IsMatchable: true, IsDry: false }
            && first.TileObjectType == second.TileObjectType
            && GetMatchCount(grid, x1, y1, first.Z, first.MatchableType, 1, 0) >= 1
            && GetMatchCount(grid, x2, y2, first.Z, first.MatchableType, 1, 0) >= 1;
    }

    private bool HasSquare(GameGrid grid, int x, int y) =>
        IsSquare(grid, x - 1, y, x - 1, y + 1) || IsSquare(grid, x - 1, y, x - 1, y - 1)
        || IsSquare(grid, x, y, x, y + 1) || IsSquare(grid, x, y, x, y - 1);

    private Match? FindSquareMatch(GameGrid grid, int x, int y, bool ignoreRest)
    {
        // Each of the four squares around a cell also holds the piece above or below it, and mostly both differ.
        var type = GetTileObject(grid, x, y, 0)?.TileObjectType;
        // On an empty cell both types can be null and compare as equal; IsSquare then turns the
        // square down.
        bool isUpPossible = GetTileObject(grid, x, y + 1, 0)?.TileObjectType == type;
        bool isDownPossible = GetTileObject(grid, x, y - 1, 0)?.TileObjectType == type;
        return (isUpPossible ? GetSquareMatch(grid, x - 1, y, x - 1, y + 1, ignoreRest) : null)
            ?? (isDownPossible ? GetSquareMatch(grid, x - 1, y, x - 1, y - 1, ignoreRest) : null)
            ?? (isUpPossible ? GetSquareMatch(grid, x, y, x, y + 1, ignoreRest) : null)
            ?? (isDownPossible ? GetSquareMatch(grid, x, y, x, y - 1, ignoreRest) : null);
    }

    private Match? GetLineMatch(GameGrid grid, int x, int y, bool ignoreRest)
    {
        var matchType = MeasureLines(grid, x, y, ignoreRest, out var lines);
        if (matchType == Match.Type.Empty)
        {
            return null;
        }

        (int z, int horizontalLength, int verticalLength, int left, int down, int right, int up) = lines;
        m_collectedObjects.Clear();
        m_collectedTiles.Clear();
        // A length of 1 means that the row doesn't count, even if left or right is 1. With one
        // piece to the left and a column of three, that left piece must stay out.
        if (horizontalLength > 1)
        {
            for (int column = x - left; column <= x + right; column++)
            {
                Collect(grid, column, y, z);
            }
        }

        // If both directions count, the crossing cell comes up twice; Collect drops the second
        // one.
        if (verticalLength > 1)
        {
            for (int row = y - down; row <= y + up; row++)
            {
                Collect(grid, x, row, z);
            }
        }

        CollectAdditionalMatchedTiles(grid, x, y, z, m_collectedObjects, m_collectedTiles,
            horizontalLength, verticalLength, left, down, right, up);
        return new Match(matchType, m_collectedObjects, m_collectedTiles, grid);
    }

    private Match.Type MeasureLines(GameGrid grid, int x, int y, bool ignoreRest, out Lines lines)
    {
        lines = default;
        var top = ReadTile(grid, x, y)?.GetTopTileObject();
        // Only a resting, matchable top piece that isn't dry can start a match, and without
        // ignoreRest its RestCount may be at most 1. The pit test asks the grid directly, because
        // a pit belongs to the cell and doesn't move along in a tried swap.
        if (top is not { IsMatchable: true, IsDry: false, IsResting: true }
            || (!ignoreRest && top.RestCount > 1)
            || GridTile.IsPit(grid.GetTileType(x, y)))
        {
            return Match.Type.Empty;
        }

        int z = top.Z;
        var type = top.MatchableType;
        int left = GetMatchCount(grid, x, y, z, type, -1, 0);
        int right = GetMatchCount(grid, x, y, z, type, 1, 0);
        int down = GetMatchCount(grid, x, y, z, type, 0, -1);
        int up = GetMatchCount(grid, x, y, z, type, 0, 1);
        // The cell itself adds one, and fewer than three in a row count as 1: left 1 and right 1
        // give 3, left 1 and right 0 give 1.
        int horizontalLength = left + right >= 2 ? left + right + 1 : 1;
        int verticalLength = down + up >= 2 ? down + up + 1 : 1;
        // Taken before the hook below, so a variant that widens the reach doesn't change whether
        // the cell counts as centred.
        bool centeredHorizontally = left > 0 && right > 0;
        bool centeredVertically = down > 0 && up > 0;

        GetAdditionalMatchShapes(grid, x, y, z, type,
            ref horizontalLength, ref verticalLength, ref left, ref down, ref right, ref up);
        // All seven values are integers, so the compiler wouldn't notice a changed order here or
        // where GetLineMatch takes them apart.
        lines = new Lines(z, horizontalLength, verticalLength, left, down, right, up);
        return horizontalLength * verticalLength < 2
            ? Match.Type.Empty
            : GetMatchType(horizontalLength, verticalLength, centeredHorizontally, centeredVertically);
    }

    /// <summary>
    /// Counts the pieces that fit in one direction up to the first that doesn't. The starting cell
    /// isn't counted or tested.
    /// </summary>
    private int GetMatchCount(GameGrid grid, int x, int y, int z, TileObject.Type type, int dx, int dy)
    {
        int count = 0;
        // Without a direction the loop would stay on one cell and might never end.
        if (dx == 0 && dy == 0)
        {
            return count;
        }

        for (x += dx, y += dy; GetTileObject(grid, x, y, z) is { } tileObject; x += dx, y += dy)
        {
            if (tileObject.MatchableType != type || !tileObject.IsResting || tileObject.Z != z
                || tileObject.IsDry || GridTile.IsPit(grid.GetTileType(x, y)))
            {
                break;
            }

            count++;
        }

        return count;
    }

    private void CollectConnectedTileObjects(GameGrid grid, TileObject.Type type)
    {
        // The bound is fixed at four although the lists grow meanwhile, so only direct neighbours
        // of the square join in. A block of two by three becomes a Square4 with six tiles, but a
        // piece two cells away from the square is left out.
        for (int i = 0; i < 4; i++)
        {
            int x = m_collectedTiles[i].X;
            int y = m_collectedTiles[i].Y;
            int z = m_collectedObjects[i].Z;
            CollectConnected(grid, x, y + 1, z, type);
            CollectConnected(grid, x + 1, y, z, type);
            CollectConnected(grid, x, y - 1, z, type);
            CollectConnected(grid, x - 1, y, z, type);
        }
    }

    private void CollectConnected(GameGrid grid, int x, int y, int z, TileObject.Type type)
    {
        if (GetTileObject(grid, x, y, z) is { IsMatchable: true, IsDry: false } neighbour
            && neighbour.TileObjectType == type)
        {
            Collect(grid, x, y, z);
        }
    }

    private void Collect(GameGrid grid, int x, int y, int z)
    {
        // The piece comes from the exchanged view and the cell from the real grid. This difference
        // is how Match recognises a swap.
        if (GetTileObject(grid, x, y, z) is { } tileObject && grid.GetTile(x, y) is { } tile
            && !m_collectedObjects.Contains(tileObject))
        {
            m_collectedObjects.Add(tileObject);
            m_collectedTiles.Add(tile);
        }
    }

    private TileObject? GetTileObject(GameGrid grid, int x, int y, int z) => ReadTile(grid, x, y)?.GetTileObject(z);

    /// <summary>The cell whose pieces count as lying there: another one only while a swap is tried.</summary>
    private GridTile? ReadTile(GameGrid grid, int x, int y)
    {
        var tile = grid.GetTileInternal(x, y);
        // Without a swap both fields are null, so a null tile meets the first test and still comes
        // out as null.
        return tile == m_tileSwitchSource ? m_tileSwitchTarget
            : tile == m_tileSwitchTarget ? m_tileSwitchSource
            : tile;
    }

    private static bool CanMoveIntoEmpty(TileObject tileObject, GameGrid grid, int x, int y) =>
        tileObject.Z == 0 && tileObject.CanMove && tileObject.IsSingleTile && grid.GetIsInteractive(x, y);

    /// <summary>How far a colour reaches from a cell along its row and column, on that cell's layer.</summary>
    private readonly record struct Lines(int Z, int HorizontalLength, int VerticalLength, int Left, int Down, int Right, int Up);
}
