namespace Plumora.Board;

public class FishingLizardTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    public int CurrentFishingStep => throw new NotImplementedException();
}
