namespace Plumora.Board;

public class MushroomTileObject : StaticTileObject
{
    public MushroomTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health)
    {
    }

    /// <summary>Above 0, the mushrooms don't grow; each turn start lowers it by one.</summary>
    public int ActiveIndex { get; set; }

    public bool IsActive => ActiveIndex < 1;
    public bool IsAlmostActive => ActiveIndex < 2;
    public MushroomCluster? Cluster { get; set; }

    public override void OnDispose()
    {
        base.OnDispose();
        Cluster?.Pause();
    }
}
