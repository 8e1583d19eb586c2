namespace Plumora.Board;

public class BossTileObject : EnemyTileObject
{
    public BossTileObject(int x, int y, Type type, int width, int height, int maxHP, int redStateHP)
        : base(x, y, type, width, height) => throw new NotImplementedException();

    public int CurrentHP => throw new NotImplementedException();
    public int MaxHP => throw new NotImplementedException();
    public int RedStateHP => throw new NotImplementedException();
    public virtual int GreenStateSkillTurnInterval => 1;
    public virtual int RedStateSkillTurnInterval => 1;
    public virtual void ActionOnNotAttack(IGameLogic gameLogic, bool isDamaged) { }
    public virtual void GreenStateAttack(IGameLogic gameLogic) { }
    public virtual void RedStateAttack(IGameLogic gameLogic, bool isFirstTimeEnterRedState) { }
}
