namespace Plumora.Board;

/// <summary>A cell that a placed hero prefers.</summary>
public sealed class TileObjectSpot
{
    public TileObject.Type tileObjectType;
    public int tileX;
    public int tileY;
}
