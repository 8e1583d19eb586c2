/*
 * Describes the stack of pieces on one grid tile, with properties that can be read whether or not
 * the tile has a stack.
 */
namespace Plumora.Board;

public partial class GridTile
{
    private readonly List<TileObject>? m_tileObjects = [];
    private TileObject? m_tileObjectUnderGround;

    /// <summary>
    /// A null list means no stack at all. An empty stack still gives true here, with a count of 0.
    /// </summary>
    public bool HasTileObjectStack => m_tileObjects != null;
    public int TileObjectCount => m_tileObjects?.Count ?? 0;
    /// <summary>
    /// Only the entry at index 0 decides. The pattern demands at least one piece first, so null and
    /// empty stacks give false instead of failing.
    /// </summary>
    public bool HasMultiTileObject => m_tileObjects is { Count: > 0 } stack && !stack[0].IsSingleTile;
    public int StaticHeight => throw new NotImplementedException();
    public TileObject? GetTileObject(int z) => throw new NotImplementedException();
    public TileObject? GetTopTileObject() => throw new NotImplementedException();
    public TileObject? GetBottomTileObject() => throw new NotImplementedException();
    public bool ContainsTileObjectOfType(TileObject.Type type) => throw new NotImplementedException();
    public bool CanMoveThrough(int z) => throw new NotImplementedException();
    public bool HasMovingTileObject(int maxZ) => throw new NotImplementedException();
    public bool AddTileObject(TileObject? tileObject, int z, bool allowMultiTileObjectMovement) => throw new NotImplementedException();
    public bool AddTileObject(TileObject? tileObject, bool allowMultiTileObjectMovement) => throw new NotImplementedException();
    public bool RemoveTileObject(TileObject? tileObject) { m_tileObjectUnderGround = tileObject; return m_tileObjectUnderGround != null; }
}
