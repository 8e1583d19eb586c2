namespace Plumora.Board;

public class ExplodingColoredTileObject : ExplodingTileObject
{
    public ExplodingColoredTileObject(int x, int y, Type type, int health, bool canFloat, bool canMoveAndCascade)
        : base(x, y, type, health, canFloat) => throw new NotImplementedException();
}
