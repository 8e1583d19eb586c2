/*
 * Describes a group of matching pieces and the swap it may need. The constructor takes pieces and
 * tiles as parallel lists and derives from them the swap, the piece free of ice, the centre and
 * the neighbouring gems. The steps depend on each other: sorting breaks the pairing of pieces with
 * tiles, and the centre uses the ice result. CompareTo ranks matches, while
 * OverlapsAndHasHigherPriority settles which of two that share a tile goes first.
 */
namespace Plumora.Board;

/// <summary>One match on the board, or one that a swap would make.</summary>
public sealed partial class Match : IComparable, IComparable<Match>
{
    private static readonly MatchPositionFinder s_positionFinder = new();

    private readonly Type m_matchType;
    private readonly TileObject[] m_objects;
    private readonly IGridTile[] m_tiles;
    private int m_x = -1;
    private int m_y = -1;
    private int m_z = -1;
    private bool m_requiresSwitch;
    private int m_switchFirstX;
    private int m_switchFirstY;
    private int m_switchSecondX;
    private int m_switchSecondY;
    private bool m_someInIce;
    private TileObject? m_tileObjectNotInIce;
    private List<TileObject> m_neighbouringGems = s_noGems;
    private List<IntVec3> m_neighbouringGemPositions = s_noPositions;

    /// <summary>
    /// Shared by matches without gems, so nothing may be added to these lists. FindGems puts new
    /// ones in place before it adds.
    /// </summary>
    private static readonly List<TileObject> s_noGems = [];
    private static readonly List<IntVec3> s_noPositions = [];

    public Match(Type matchType, List<TileObject> objects, List<IGridTile> tiles, GameGrid grid)
    {
        m_matchType = matchType;
        m_objects = [.. objects];
        m_tiles = [.. tiles];
        // Compares pieces and tiles by index, so it must run before the sort reorders the pieces.
        FindSwitch();
        BoardSort.Sort<TileObject>(m_objects, s_positionFinder);
        FindIce();
        CalcCenter(grid);
        FindGems(grid);
    }

    public Type MatchType => m_matchType;
    public int X => m_x;
    public int Y => m_y;
    public int Z => m_z;
    public int ObjectCount => m_objects.Length;
    public int TileCount => m_tiles.Length;
    public TileObject.Type TileObjectType => m_objects.Length > 0 ? m_objects[0].MatchableType : TileObject.Type.Empty;
    public bool RequiresSwitch => m_requiresSwitch;
    public int SwitchFirstX => m_switchFirstX;
    public int SwitchFirstY => m_switchFirstY;
    public int SwitchSecondX => m_switchSecondX;
    public int SwitchSecondY => m_switchSecondY;
    public bool WasSomeInIce => m_someInIce;
    public TileObject? TileObjectNotInIce => m_tileObjectNotInIce;
    public IReadOnlyList<TileObject> NeighbouringGems => m_neighbouringGems;
    public bool HasNeighbouringGems => m_neighbouringGems.Count > 0;
    public IReadOnlyList<IntVec3> NeighbouringGemPositions => m_neighbouringGemPositions;
    public bool HasNeighbouringGemsPositions => m_neighbouringGemPositions.Count > 0;

    public bool HasGrassTile
    {
        get
        {
            foreach (IGridTile tile in m_tiles)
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
    /// The cast to uint lets one comparison refuse negative indexes too.
    /// </summary>
    public TileObject? GetObject(int index) => (uint)index < (uint)m_objects.Length ? m_objects[index] : null;

    public IGridTile? GetTile(int index) => (uint)index < (uint)m_tiles.Length ? m_tiles[index] : null;

    public bool OverlapsAndHasHigherPriority(Match other)
    {
        if (!Overlaps(other))
        {
            return false;
        }

        // A Square4 beats only a Line3 or a Square4 with no more tiles, and other kinds except
        // Line3 beat a Square4 whatever their size. The rest goes by tile count, where a tie gives
        // true from both sides.
        if (m_matchType == Type.Square4)
        {
            return other.m_matchType == Type.Line3
                || (other.m_matchType == Type.Square4 && m_tiles.Length >= other.m_tiles.Length);
        }

        return other.m_matchType == Type.Square4
            ? m_matchType != Type.Line3
            : m_tiles.Length >= other.m_tiles.Length;
    }

    /// <summary>1 up, 2 right, 3 down, 4 left, as seen from the piece to be moved; 0 without a swap.</summary>
    public int GetMatchSwitchDirection()
    {
        // Y grows upwards: a piece at 3, 4 going to 3, 5 gives 1. X is looked at only when y is
        // equal.
        if (m_switchFirstY != m_switchSecondY)
        {
            return m_switchFirstY < m_switchSecondY ? 1 : 3;
        }

        if (m_switchFirstX != m_switchSecondX)
        {
            return m_switchFirstX < m_switchSecondX ? 2 : 4;
        }

        return 0;
    }

    /// <summary>
    /// Null throws, although the .NET convention sorts it first. The cast to Exception selects the
    /// constructor whose first argument is the message, not the parameter name.
    /// </summary>
    public int CompareTo(object? obj) => obj switch
    {
        null => throw new ArgumentNullException("Comparing Match against null", (Exception?)null),
        Match match => CompareTo(match),
        _ => throw new ArgumentException("Comparing Match against invalid object"),
    };

    public int CompareTo(Match? other)
    {
        if (other is null)
        {
            throw new ArgumentNullException("Comparing Match against null", (Exception?)null);
        }

        // Higher type values sort first, then lower y, lower x and finally the lower swap
        // direction. A result of 0 means equal rank, not the same match.
        if (m_matchType != other.m_matchType)
        {
            return m_matchType > other.m_matchType ? -1 : 1;
        }

        if (m_y != other.m_y)
        {
            return m_y < other.m_y ? -1 : 1;
        }

        return m_x != other.m_x
            ? (m_x < other.m_x ? -1 : 1)
            : GetMatchSwitchDirection().CompareTo(other.GetMatchSwitchDirection());
    }

    private bool Overlaps(Match other)
    {
        foreach (IGridTile tile in other.m_tiles)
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
            TileObject tileObject = m_objects[i];
            IGridTile tile = m_tiles[i];
            // A piece that isn't on its tile is the one to be moved: at 2, 3 with tile 2, 4 the
            // swap runs from 2, 3 to 2, 4. If several differ, the last one stays.
            if (tileObject.TileX != tile.X || tileObject.TileY != tile.Y)
            {
                m_requiresSwitch = true;
                m_switchFirstX = tileObject.TileX;
                m_switchFirstY = tileObject.TileY;
                m_switchSecondX = tile.X;
                m_switchSecondY = tile.Y;
            }
        }
    }

    private void FindIce()
    {
        int inIce = 0;
        TileObject? firstNotInIce = null;
        foreach (TileObject tileObject in m_objects)
        {
            if (tileObject.IsInIce)
            {
                inIce++;
            }
            else
            {
                firstNotInIce ??= tileObject;
            }
        }

        // Applies only to a mix. With all pieces or none in ice the fields keep their defaults,
        // and CalcCenter goes by stack size instead.
        if (inIce > 0 && firstNotInIce is not null)
        {
            m_someInIce = true;
            m_tileObjectNotInIce = firstNotInIce;
        }
    }

    private void CalcCenter(GameGrid grid)
    {
        TileObject? center = m_tileObjectNotInIce;
        if (center is null)
        {
            int fewest = int.MaxValue;
            foreach (TileObject tileObject in m_objects)
            {
                int stacked = grid.GetTileObjectCount(tileObject.X, tileObject.Y);
                // The strict comparison gives a tie to the first piece in sorted order: counts of
                // 2, 1 and 1 choose the second. Without pieces the centre stays at -1.
                if (stacked < fewest)
                {
                    fewest = stacked;
                    center = tileObject;
                }
            }
        }

        if (center is not null)
        {
            m_x = center.X;
            m_y = center.Y;
            m_z = center.Z;
        }
    }

    private void FindGems(GameGrid grid)
    {
        // Most matches touch no gem: look before making any list.
        int colour = TileObjectType - TileObject.Type.Matchable1;
        if (!TouchesGem(grid, colour))
        {
            return;
        }

        m_neighbouringGems = [];
        m_neighbouringGemPositions = [];
        foreach (TileObject neighbour in grid.GetNeighbourTileObjects([.. m_objects]))
        {
            if (IsGemOfColour(neighbour.TileObjectType, colour))
            {
                m_neighbouringGems.Add(neighbour);
                // The position is copied, so it still tells where the gem lay if the gem moves
                // later.
                m_neighbouringGemPositions.Add(new IntVec3(neighbour.TileX, neighbour.TileY, 0));
            }
        }
    }

    /// <summary>
    /// Looks at the four direct neighbours on layer 0, from where the pieces lie now, before any
    /// swap.
    /// </summary>
    private bool TouchesGem(GameGrid grid, int colour)
    {
        foreach (TileObject tileObject in m_objects)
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
    /// Compares distances in the enum: a matchable 2 after Matchable1 goes with the lava 2 after
    /// ColoredLava1 and the marble 2 after GemblockMarble1, so these runs must keep the same colour
    /// order.
    /// </summary>
    private static bool IsGemOfColour(TileObject.Type type, int colour) =>
        (TileObject.IsColoredLava(type) && type - TileObject.Type.ColoredLava1 == colour)
        || (TileObject.IsGemblockMarble(type) && type - TileObject.Type.GemblockMarble1 == colour);
}
