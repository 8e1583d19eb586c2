namespace Plumora.Board;

public class MushroomGroupLogic : SpreadingTileObjectGroupLogic
{
    public IReadOnlyList<MushroomCluster> Clusters => throw new NotImplementedException();
}
