namespace Plumora.Board;

public class ExtraMovesTileObject : BreakableTileObject
{
    public ExtraMovesTileObject(int x, int y, Type type, int health, int extraMovesAmount)
        : base(x, y, type, health) => throw new NotImplementedException();

    public int ExtraMovesAmount => throw new NotImplementedException();
}
