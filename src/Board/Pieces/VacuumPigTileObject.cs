namespace Plumora.Board;

public class VacuumPigTileObject(int x, int y, TileObject.Type type, int width, int height, int maxHP, int redStateHP)
    : BossTileObject(x, y, type, width, height, maxHP, redStateHP)
{
    /// <summary>The pieces of the last goo shot.</summary>
    public List<TileObject> GooTargets { get; } = [];
}
