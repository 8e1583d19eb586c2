namespace Plumora.Board;

/// <summary>Pieces of one kind that act together.</summary>
public abstract class TileObjectGroupLogic
{
    public virtual void Initialize(IGameLogic gameLogic, TileObject.Type type) => throw new NotImplementedException();
    public virtual void AddTileObject(TileObject? tileObject) => throw new NotImplementedException();

    /// <summary>Remembers how many pieces took part in the call that ends, and forgets them.</summary>
    public void Reset() => throw new NotImplementedException();
    public abstract void UpdateTurn(IGameLogic gameLogic);
    public abstract void OnTurnStarted(IGameLogic gameLogic);
    public abstract void OnTurnEnded(IGameLogic gameLogic);
}
