/*
 * Blocks moving objects while armour is left, by copying that state into a field after both kinds
 * of damage.
 */
namespace Plumora.Board;

/// <summary>Stops birds in flight as long as its shell holds.</summary>
public class TurtleCactusTileObject(int x, int y, TileObject.Type type) : TurtleTileObject(x, y, type)
{
    private bool m_blocksMovingObjects = true;

    public override bool BlocksMovingObjects => m_blocksMovingObjects;

    public override void ApplyDamage(TileObject? damager, IGameLogic gameLogic, DisposeReasons reason)
    {
        // The base class ignores a damager that is neither null nor deadly. Here such a damager
        // costs armour, and the turtle dies once TryLoseArmor returns false.
        if (damager is null || IsDeadlyDamager(damager))
        {
            base.ApplyDamage(damager, gameLogic, reason);
        }
        else if (!TryLoseArmor())
        {
            Die(gameLogic, damager);
        }

        UpdateArmor();
    }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        base.ApplyCollateralDamage(gameLogic, match);
        UpdateArmor();
    }

    private void UpdateArmor() => m_blocksMovingObjects = Armor > 0;
}
