namespace Plumora.Board;

public class EnemyTileObject : TileObject
{
    public EnemyTileObject(int x, int y, Type type)
        : base(x, y, type) { }

    public EnemyTileObject(int x, int y, Type type, int width, int height)
        : base(x, y, type, width, height) { }

    public bool IsStunned => throw new NotImplementedException();
    public int PotentialMoveDirection => throw new NotImplementedException();
    public virtual bool IsStunnable => true;
    public virtual bool IsWaterTolerant => false;
    public virtual void StayStunned() { }
    public virtual void MakeMove(IGameLogic gameLogic) => throw new NotImplementedException();
    public virtual int GetMoveDirection(IGameLogic gameLogic) => throw new NotImplementedException();
    public virtual int GetSuicidalMoveDirection(IGameLogic gameLogic) => throw new NotImplementedException();
    public virtual void Die(IGameLogic gameLogic, TileObject? damager) => throw new NotImplementedException();
    public virtual bool IsMovementAllowed => throw new NotImplementedException();
}
