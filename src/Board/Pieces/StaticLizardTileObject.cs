namespace Plumora.Board;

/// <summary>Stands where it is, but others may push it aside.</summary>
public class StaticLizardTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    public override void MakeMove(IGameLogic gameLogic)
    {
    }
}
