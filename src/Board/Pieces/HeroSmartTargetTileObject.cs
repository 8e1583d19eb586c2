namespace Plumora.Board;

public class HeroSmartTargetTileObject : HeroTileObject
{
    public HeroSmartTargetTileObject(int x, int y, Type type, int damageRange)
        : base(x, y, type, damageRange) { }

    public IntVec3 JumpStart => throw new NotImplementedException();
}
