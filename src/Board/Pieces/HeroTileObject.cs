namespace Plumora.Board;

public class HeroTileObject : TileObject
{
    public HeroTileObject(int x, int y, Type type, int damageRange)
        : this(x, y, type, 1, 1, damageRange) { }

    public HeroTileObject(int x, int y, Type type, int width, int height, int damageRange)
        : base(x, y, type, width, height) => throw new NotImplementedException();

    public int DamageRange => throw new NotImplementedException();
    public int LaunchZ => throw new NotImplementedException();
    public int LaunchCounter => throw new NotImplementedException();
    public bool IsLaunched => throw new NotImplementedException();
    public bool CreatedFromPowerup { get; set; }
    public int InitialX { get; set; } = -1;
    public int InitialY { get; set; } = -1;
    public bool IsOriginal { get; set; } = true;

    public virtual bool TakesDamage => true;
    public virtual int GetHitLaunchDirections(int hitDirection) => throw new NotImplementedException();
    public virtual int GetLaunchDirections(int inputDirection) => throw new NotImplementedException();
    public virtual bool Launch(int speedX, int speedY, int z, IGameLogic gameLogic) => throw new NotImplementedException();
    public virtual void LaunchAfterHit(IGameLogic gameLogic, int launchCounter) => throw new NotImplementedException();
    public virtual bool CanLaunchWithLauncher() => throw new NotImplementedException();
    public virtual void UpdateLaunched(IGameLogic gameLogic, int timeOffset) => throw new NotImplementedException();
    public virtual void UpdateDamage(IGameLogic gameLogic, int z, int dx, int dy, bool move) => throw new NotImplementedException();
}
