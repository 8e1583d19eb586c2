namespace Plumora.Board;

/// <summary>Takes three hits on its shell before it is stunned, and swims while it has one.</summary>
public class TurtleTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    private int m_armor = 3;

    public int Armor => m_armor;
    public override bool IsStunnable => false;
    public override bool IsWaterTolerant => m_armor > 0;

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        if (damager is null)
        {
            TakeHit(gameLogic);
        }
        else if (IsDeadlyDamager(damager))
        {
            Die(gameLogic, damager);
        }
    }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match) => TakeHit(gameLogic);

    protected bool TryLoseArmor()
    {
        if (m_armor <= 0)
        {
            return false;
        }

        m_armor--;
        GameEvents.Handler.TileObjectChanged(this, null, ChangeType.EnemyDamaged);
        return true;
    }

    private void TakeHit(IGameLogic gameLogic)
    {
        if (IsStunned)
        {
            Die(gameLogic, null);
        }
        else if (!TryLoseArmor())
        {
            Stun();
        }
    }
}
