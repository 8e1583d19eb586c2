namespace Plumora.Board;

public class HeroFourDirectionTileObject : HeroTileObject
{
    public HeroFourDirectionTileObject(int x, int y, Type type, int damageRange)
        : base(x, y, type, damageRange) { }
}
