namespace Plumora.Board;

public class MushroomTileObject : StaticTileObject
{
    public MushroomTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health) { }

    public bool IsActive => throw new NotImplementedException();
    public bool IsAlmostActive => throw new NotImplementedException();
    public MushroomCluster? Cluster { get; set; }
}
