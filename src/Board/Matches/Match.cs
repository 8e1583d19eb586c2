/*
 * Holds the outcome of a match search: the pieces, their cells, the centre, the swap it needs, and
 * the ice and gems involved. The constructor copies the caller's lists and derives the rest in a
 * fixed order, because later steps read what earlier ones leave behind. No method changes these
 * results afterwards, so matches can be compared and sorted at any time. TileObjectType and
 * HasGrassTile are exceptions: they ask the pieces and cells again on each read.
 */
namespace Plumora.Board;

/// <summary>One match on the board, or one that a swap would make.</summary>
public sealed partial class Match : IComparable, IComparable<Match>
{
    private static readonly MatchPositionFinder s_positionFinder = new();

    private readonly TileObject[] m_objects;
    private readonly IGridTile[] m_tiles;

    public Match(Type matchType, List<TileObject> objects, List<IGridTile> tiles, GameGrid grid)
    {
        MatchType = matchType;
        // MatchLogic clears and refills the same two lists for its next search, so the match needs
        // arrays of its own.
        m_objects = [.. objects];
        m_tiles = [.. tiles];
        // Has to run before the sort, since it pairs the piece and the cell at the same index. The
        // sort reorders only the pieces, so afterwards GetObject(i) and GetTile(i) needn't belong
        // together.
        FindSwitch();
        BoardSort.Sort<TileObject>(m_objects, s_positionFinder);
        // Searches the sorted array, so of several pieces outside ice it finds the one sorted
        // first. CalcCenter prefers that piece as the centre and therefore has to come after it.
        FindIce();
        CalcCenter(grid);

        // Most matches touch no gem: look before making any list.
        int colour = TileObjectType - TileObject.Type.Matchable1;
        if (grid.HasGems && TouchesGem(grid, colour))
        {
            CollectGems(grid, colour);
        }
    }

    public Type MatchType { get; }

    /// <summary>The cell and the layer on which a bird of this match appears.</summary>
    public int X { get; private set; } = -1;
    public int Y { get; private set; } = -1;
    public int Z { get; private set; } = -1;

    public int ObjectCount => m_objects.Length;
    public int TileCount => m_tiles.Length;
    public TileObject.Type TileObjectType => m_objects.Length > 0 ? m_objects[0].MatchableType : TileObject.Type.Empty;

    /// <summary>The match is only there once the piece of the first cell has moved to the second.</summary>
    public bool RequiresSwitch { get; private set; }
    public int SwitchFirstX { get; private set; }
    public int SwitchFirstY { get; private set; }
    public int SwitchSecondX { get; private set; }
    public int SwitchSecondY { get; private set; }

    /// <summary>Some, but not all pieces are in ice.</summary>
    public bool WasSomeInIce => TileObjectNotInIce is not null;
    public TileObject? TileObjectNotInIce { get; private set; }

    public IReadOnlyList<TileObject> NeighbouringGems { get; private set; } = [];
    public bool HasNeighbouringGems => NeighbouringGems.Count > 0;
    public IReadOnlyList<IntVec3> NeighbouringGemPositions { get; private set; } = [];
    public bool HasNeighbouringGemsPositions => NeighbouringGemPositions.Count > 0;

    public bool HasGrassTile
    {
        get
        {
            foreach (var tile in m_tiles)
            {
                if (GridTile.IsGrass(tile.TileType))
                {
                    return true;
                }
            }

            return false;
        }
    }

    /// <summary>
    /// The cast turns a negative index into a huge number, so one comparison covers both ends: -1
    /// becomes 4294967295 and gives null.
    /// </summary>
    public TileObject? GetObject(int index) => (uint)index < (uint)m_objects.Length ? m_objects[index] : null;

    public IGridTile? GetTile(int index) => (uint)index < (uint)m_tiles.Length ? m_tiles[index] : null;

    /// <summary>
    /// Decides which of two matches keeps the cells they share. With equal tile counts outside the
    /// special square cases both sides answer true, so the one that is asked wins.
    /// </summary>
    public bool OverlapsAndHasHigherPriority(Match other)
    {
        if (!Overlaps(other))
        {
            return false;
        }

        // A square beats a line of three and any square that isn't larger, but loses to all other
        // types whatever its size: six tiles of Square4 still give way to a Line4.
        if (MatchType == Type.Square4)
        {
            return other.MatchType == Type.Line3
                || (other.MatchType == Type.Square4 && m_tiles.Length >= other.m_tiles.Length);
        }

        return other.MatchType == Type.Square4
            ? MatchType != Type.Line3
            : m_tiles.Length >= other.m_tiles.Length;
    }

    /// <summary>1 up, 2 right, 3 down, 4 left, as seen from the piece to be moved; 0 without a swap.</summary>
    public int GetMatchSwitchDirection()
    {
        // Rows grow upwards and columns to the right: a piece going from (3, 4) to (4, 4) gives 2,
        // and from (3, 4) to (3, 3) gives 3.
        if (SwitchFirstY != SwitchSecondY)
        {
            return SwitchFirstY < SwitchSecondY ? 1 : 3;
        }

        if (SwitchFirstX != SwitchSecondX)
        {
            return SwitchFirstX < SwitchSecondX ? 2 : 4;
        }

        return 0;
    }

    public int CompareTo(object? obj) => obj switch
    {
        null => throw new ArgumentNullException("Comparing Match against null", (Exception?)null),
        Match match => CompareTo(match),
        _ => throw new ArgumentException("Comparing Match against invalid object"),
    };

    /// <summary>
    /// An ascending sort puts the best match first: the higher type, then the lower row, the lower
    /// column and the lower swap direction. Tile counts play no part, so two different matches can
    /// compare as 0.
    /// </summary>
    public int CompareTo(Match? other)
    {
        if (other is null)
        {
            throw new ArgumentNullException("Comparing Match against null", (Exception?)null);
        }

        if (MatchType != other.MatchType)
        {
            return MatchType > other.MatchType ? -1 : 1;
        }

        if (Y != other.Y)
        {
            return Y < other.Y ? -1 : 1;
        }

        return X != other.X
            ? (X < other.X ? -1 : 1)
            : GetMatchSwitchDirection().CompareTo(other.GetMatchSwitchDirection());
    }

    private bool Overlaps(Match other)
    {
        foreach (var tile in other.m_tiles)
        {
            if (Array.IndexOf(m_tiles, tile) >= 0)
            {
                return true;
            }
        }

        return false;
    }

    private void FindSwitch()
    {
        int count = Math.Min(m_objects.Length, m_tiles.Length);
        for (int i = 0; i < count; i++)
        {
            var tileObject = m_objects[i];
            var tile = m_tiles[i];
            // During a tried swap the search lists a piece with the cell it would reach, while the
            // piece still reports its real cell. A piece from (3, 4) listed with cell (4, 4)
            // therefore gives first = (3, 4) and second = (4, 4). If several pairs differ, the
            // last one counts.
            if (tileObject.TileX != tile.X || tileObject.TileY != tile.Y)
            {
                RequiresSwitch = true;
                SwitchFirstX = tileObject.TileX;
                SwitchFirstY = tileObject.TileY;
                SwitchSecondX = tile.X;
                SwitchSecondY = tile.Y;
            }
        }
    }

    private void FindIce()
    {
        if (Array.Exists(m_objects, static tileObject => tileObject.IsInIce))
        {
            TileObjectNotInIce = Array.Find(m_objects, static tileObject => !tileObject.IsInIce);
        }
    }

    private void CalcCenter(GameGrid grid)
    {
        var center = TileObjectNotInIce;
        // Without a piece singled out by ice, the centre is the piece on the lowest stack. The
        // strict comparison below keeps the first of equals in sorted order; without pieces X, Y
        // and Z stay -1.
        if (center is null)
        {
            int fewest = int.MaxValue;
            foreach (var tileObject in m_objects)
            {
                int stacked = grid.GetTileObjectCount(tileObject.X, tileObject.Y);
                if (stacked < fewest)
                {
                    fewest = stacked;
                    center = tileObject;
                }
            }
        }

        if (center is not null)
        {
            X = center.X;
            Y = center.Y;
            Z = center.Z;
        }
    }

    private void CollectGems(GameGrid grid, int colour)
    {
        NeighbouringGems = grid.GetNeighbourTileObjects([.. m_objects]).FindAll(gem => IsGemOfColour(gem.TileObjectType, colour));
        NeighbouringGemPositions = [.. NeighbouringGems.Select(static gem => new IntVec3(gem.TileX, gem.TileY, 0))];
    }

    /// <summary>
    /// A cheap test of the four sides of each piece, on layer 0 only. It stops at the first hit and
    /// builds no list.
    /// </summary>
    private bool TouchesGem(GameGrid grid, int colour)
    {
        foreach (var tileObject in m_objects)
        {
            int x = tileObject.TileX;
            int y = tileObject.TileY;
            if (IsGemOfColour(grid.GetTileObjectType(x, y - 1, 0), colour)
                || IsGemOfColour(grid.GetTileObjectType(x, y + 1, 0), colour)
                || IsGemOfColour(grid.GetTileObjectType(x - 1, y, 0), colour)
                || IsGemOfColour(grid.GetTileObjectType(x + 1, y, 0), colour))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Colours are compared as offsets within each family of types: the third matchable type has
    /// colour 2 and fits the type two places after ColoredLava1 or GemblockMarble1. The enum has to
    /// keep these families in the same colour order.
    /// </summary>
    private static bool IsGemOfColour(TileObject.Type type, int colour) =>
        (TileObject.IsColoredLava(type) && type - TileObject.Type.ColoredLava1 == colour)
        || (TileObject.IsGemblockMarble(type) && type - TileObject.Type.GemblockMarble1 == colour);
}
