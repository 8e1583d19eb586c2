/*
 * Reacts to two kinds of damage only: a hit without a damager goes through TakeHit, and a deadly
 * damager kills at once, whatever armour is left.
 */
namespace Plumora.Board;

/// <summary>Swims while it has a shell.</summary>
public class TurtleTileObject(int x, int y, TileObject.Type type) : ArmoredEnemyTileObject(x, y, type, 3)
{
    public override bool IsStunnable => false;
    public override bool IsWaterTolerant => Armor > 0;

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
}
