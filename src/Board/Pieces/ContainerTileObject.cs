namespace Plumora.Board;

public class ContainerTileObject : BreakableTileObject
{
    public ContainerTileObject(int x, int y, Type type, int health, bool isStatic)
        : base(x, y, type, health) => throw new NotImplementedException();

    public ContainerTileObject(int x, int y, Type type, int health, bool isStatic, Type containedType)
        : base(x, y, type, health) => throw new NotImplementedException();

    public ContainerTileObject(int x, int y, Type type, int health, bool isStatic, TileObject containedObject)
        : base(x, y, type, health) => throw new NotImplementedException();

    public Type ContainedType => throw new NotImplementedException();
}
