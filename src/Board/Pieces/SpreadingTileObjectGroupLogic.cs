namespace Plumora.Board;

public class SpreadingTileObjectGroupLogic : TileObjectGroupLogic
{
    public override void UpdateTurn(IGameLogic gameLogic) => throw new NotImplementedException();
    public override void OnTurnStarted(IGameLogic gameLogic) { }
    public override void OnTurnEnded(IGameLogic gameLogic) { }
    public virtual bool SpreadToLocation(int x, int y, IGameLogic gameLogic) => throw new NotImplementedException();
}
