/*
 * Puts a counter of armour points in front of an enemy's stun and death; a match beside it lands
 * in TakeHit, which subclasses can call for other hits too.
 */
namespace Plumora.Board;

/// <summary>Matches and the hammer first take the armour, then stun, then kill.</summary>
public abstract class ArmoredEnemyTileObject(int x, int y, TileObject.Type type, int armor) : EnemyTileObject(x, y, type)
{
    private int m_armor = armor;

    public int Armor => m_armor;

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

    /// <summary>
    /// With armour 1, the first hit leaves 0, the second stuns and the third kills. The stun is
    /// tested first, so a stunned enemy dies even with armour left.
    /// </summary>
    protected void TakeHit(IGameLogic gameLogic)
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
