namespace Plumora.Board;

public class MatchableTileObject : TileObject
{
    public MatchableTileObject(int x, int y, Type type)
        : base(x, y, type) { }

    public MatchableTileObject(int x, int y, Type type, int width, int height)
        : base(x, y, type, width, height) { }

    public MatchableTileObject(int x, int y, Type type, bool canMove, bool isInGoo, bool isInIce)
        : this(x, y, type, 1, 1, canMove, isInGoo, isInIce) { }

    public MatchableTileObject(int x, int y, Type type, int width, int height, bool canMove, bool isInGoo, bool isInIce)
        : base(x, y, type, width, height)
    {
        m_canMove = canMove;
        m_isInGoo = isInGoo;
        m_isInIce = isInIce;
        m_wasInIce = isInIce;
    }

    public int DamagerLaunchCounter => throw new NotImplementedException();
    public Match? Match => throw new NotImplementedException();
    public bool ApplyDamage(IGameLogic? gameLogic, DisposeReasons reason) => throw new NotImplementedException();
}
