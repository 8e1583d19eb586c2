using System.Runtime.InteropServices;

namespace Plumora.Board;

/// <summary>
/// The board of one level: cells with stacks of pieces, and the list of every live piece. Column 0 is on the left,
/// row 0 at the bottom. Outside the board, questions get a neutral answer and changes do nothing.
/// </summary>
public sealed partial class GameGrid
{
    // Far beyond any level, yet small enough to be built at once when a broken file asks for it.
    private const int MaxSize = 64;

    // Up, down, right, left: every look at the neighbours keeps this order.
    private static readonly int[] s_directionsX = [0, 0, 1, -1];
    private static readonly int[] s_directionsY = [1, -1, 0, 0];

    private readonly GridTile[] m_activeGrid;
    private readonly GridTile[] m_temporaryGrid;
    private readonly GridTile m_nullTile;
    private readonly List<TileObject> m_tileObjects = [];
    private readonly List<TileObject> m_tileObjectsPublic = [];
    private readonly int m_width;
    private readonly int m_height;
    private bool m_usesMovement;

    public GameGrid(int width, int height, IGameLogic? gameLogic)
    {
        if (width < 1 || height < 1)
        {
            throw new LevelException($"A board needs at least one cell, not {width} by {height}.");
        }

        if (width > MaxSize || height > MaxSize)
        {
            throw new LevelException($"A board of {width} by {height} cells is too large; {MaxSize} a side is the most.");
        }

        m_width = width;
        m_height = height;
        Survey = new GridSurvey(width, height);
        m_activeGrid = new GridTile[width * height];
        m_temporaryGrid = new GridTile[width * height];
        for (int i = 0; i < m_activeGrid.Length; i++)
        {
            m_activeGrid[i] = new GridTile(i % width, i / width, gameLogic) { Survey = Survey };
            Survey.Update(m_activeGrid[i]);
            m_temporaryGrid[i] = new GridTile(i % width, i / width, gameLogic);
        }

        m_nullTile = new GridTile(-1, -1, gameLogic);
    }

    public int Width => m_width;
    public int Height => m_height;
    public bool HasPortalOnMap => PortalEndCount > 0;
    internal int PortalEndCount { get; private set; }
    internal GridSurvey Survey { get; }

    /// <summary>There is or was a piece that a match of its colour beside it breaks.</summary>
    internal bool HasGems { get; private set; }

    public bool AllowMultiTileObjectOnStreams { get; set; } = true;

    public void Dispose()
    {
        // A copy of its own, since listeners may ask for the pieces meanwhile.
        foreach (var tileObject in m_tileObjects.ToArray())
        {
            tileObject.Dispose();
        }

        m_tileObjects.Clear();
        foreach (var tile in m_activeGrid)
        {
            tile.Dispose();
        }

        foreach (var tile in m_temporaryGrid)
        {
            tile.Dispose();
        }
    }

    public bool IsInGrid(int x, int y) => (uint)x < (uint)m_width && (uint)y < (uint)m_height;
    public IGridTile? GetTile(int x, int y) => GetTileInternal(x, y);
    public GridTile? GetTileInternal(int x, int y) => IsInGrid(x, y) ? m_activeGrid[x + y * m_width] : null;
    public GridTile? GetTemporaryGridTile(int x, int y) => IsInGrid(x, y) ? m_temporaryGrid[x + y * m_width] : null;

    public GridTile.Type GetTileType(int x, int y) => GetTileInternal(x, y)?.TileType ?? GridTile.Type.Inactive;
    public bool GetIsActive(int x, int y) => GetTileInternal(x, y)?.IsActive ?? false;
    public bool GetIsInteractive(int x, int y) => GetTileInternal(x, y)?.IsInteractive ?? false;
    public bool GetIsWater(int x, int y) => GridTile.IsWater(GetTileType(x, y));
    public bool GetIsWaterOrWaterVortex(int x, int y) => GridTile.IsWaterOrWaterVortex(GetTileType(x, y));
    public bool GetIsGrass(int x, int y) => GridTile.IsGrass(GetTileType(x, y));

    public void SetTileType(int x, int y, GridTile.Type type)
    {
        if (GetTileInternal(x, y) is { } tile)
        {
            tile.TileType = type;
        }
    }

    public void SetTileHealth(int x, int y, int health)
    {
        if (GetTileInternal(x, y) is { } tile)
        {
            tile.Health = health;
        }
    }

    public TileObject? GetTileObject(int x, int y, int z) => GetTileInternal(x, y)?.GetTileObject(z);
    public TileObject? GetTopTileObject(int x, int y) => GetTileInternal(x, y)?.GetTopTileObject();
    public int GetTileObjectCount(int x, int y) => GetTileInternal(x, y)?.TileObjectCount ?? -1;
    public TileObject.Type GetTileObjectType(int x, int y, int z) => GetTileObject(x, y, z)?.TileObjectType ?? TileObject.Type.Empty;
    public TileObject.Type GetTopTileObjectType(int x, int y) => GetTopTileObject(x, y)?.TileObjectType ?? TileObject.Type.Empty;
    public bool GetTopTileObjectInIce(int x, int y) => GetTopTileObject(x, y)?.IsInIce ?? false;

    /// <summary>The layer on which movable pieces of that cell rest.</summary>
    public int GetStaticHeight(int x, int y) => GetTileInternal(x, y)?.StaticHeight ?? -1;

    public bool GetTileContainsObjectOfType(int x, int y, TileObject.Type type) =>
        GetTileInternal(x, y)?.ContainsTileObjectOfType(type) ?? false;

    public bool CanMoveThrough(int x, int y, int z) => GetTileInternal(x, y)?.CanMoveThrough(z) ?? false;

    /// <summary>
    /// A copy of the live pieces in their order of arrival, so that the board may change meanwhile. The next call fills
    /// the same list anew.
    /// </summary>
    public List<TileObject> GetTileObjects()
    {
        m_tileObjectsPublic.Clear();
        m_tileObjectsPublic.AddRange(m_tileObjects);
        return m_tileObjectsPublic;
    }

    /// <summary>The same into a list of the caller's, for loops in which pieces may look at the board themselves.</summary>
    public void GetTileObjects(List<TileObject> result)
    {
        result.Clear();
        result.AddRange(m_tileObjects);
    }

    /// <summary>Every cell, row by row from the bottom.</summary>
    internal ReadOnlySpan<GridTile> Tiles => m_activeGrid;

    /// <summary>The live pieces themselves, for reading while the board doesn't change.</summary>
    internal ReadOnlySpan<TileObject> LiveTileObjects => CollectionsMarshal.AsSpan(m_tileObjects);

    public bool HasHeroes => FirstHero != null;

    public TileObject? FirstHero
    {
        get
        {
            foreach (var tileObject in m_tileObjects)
            {
                if (tileObject.IsHero)
                {
                    return tileObject;
                }
            }

            return null;
        }
    }

    public List<TileObject> AllHeroes
    {
        get
        {
            List<TileObject> heroes = [];
            foreach (var tileObject in m_tileObjects)
            {
                if (tileObject.IsHero)
                {
                    heroes.Add(tileObject);
                }
            }

            return heroes;
        }
    }

    /// <summary>For looks and idle play; not repeatable by the level's seed.</summary>
    public TileObject? RandomHero
    {
        get
        {
            var heroes = AllHeroes;
            return heroes.Count == 0 ? null : heroes[LookRandom.Next(heroes.Count)];
        }
    }

    public int GetTileMovementX(int x, int y) => GetTemporaryGridTile(x, y)?.MovementX ?? 0;
    public int GetTileMovementY(int x, int y) => GetTemporaryGridTile(x, y)?.MovementY ?? 0;
    public bool HasTileMovement(int x, int y) => GetTemporaryGridTile(x, y)?.HasMovement ?? false;

    public bool IsPortalStart(int x, int y) => GetTileInternal(x, y)?.TileSubType == GridTile.SubType.PortalBottomStart;
    public bool IsPortalEnd(int x, int y) => GetTileInternal(x, y)?.TileSubType == GridTile.SubType.PortalTopEnd;
    public GridTile? GetPortalEnd(int x, int y) => IsPortalStart(x, y) ? GetTileInternal(x, y)!.PortalEndPointTile : null;
    public GridTile? GetPortalStartOfTile(int x, int y) => IsPortalEnd(x, y) ? GetTileInternal(x, y)!.PortalStartPointTile : null;
    public int GetPortalIndex(int x, int y) => GetTileInternal(x, y)?.PortalIndex ?? 0;

    /// <summary>Damages the cell itself.</summary>
    public bool ApplyTileDamage(int x, int y, TileObject? damager) => GetTileInternal(x, y)?.ApplyDamage(damager) ?? false;
}
