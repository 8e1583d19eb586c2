namespace Plumora.Board;

public class BombNestTileObject : ExplodingTileObject
{
    public BombNestTileObject(int x, int y, Type type, int health, int width, int height)
        : base(x, y, type, health, width, height) { }

    /// <summary>The egg that broke last.</summary>
    public int EggBreakIndex { get; private set; }
}
