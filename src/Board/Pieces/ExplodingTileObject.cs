/*
 * Splits destruction into two steps, so that the blast comes after the cascade. OnDestroyed only
 * sets m_ignited, HasPostCascadeStep then reports the pending work, and UpdatePostCascade runs
 * Explode. The blast covers three by three cells around BlastCenter and ends with the disposal of
 * the piece.
 */
namespace Plumora.Board;

public class ExplodingTileObject : BreakableTileObject
{
    protected bool m_ignited;
    protected bool m_canFloat;

    public ExplodingTileObject(int x, int y, Type type, int health, bool canFloat)
        : this(x, y, type, health, 1, 1, canFloat) { }

    public ExplodingTileObject(int x, int y, Type type, int health, int width, int height)
        : this(x, y, type, health, width, height, false) { }

    public ExplodingTileObject(int x, int y, Type type, int health, int width, int height, bool canFloat)
        : base(x, y, type, health, width, height)
    {
        m_canFloat = canFloat;
    }

    internal override bool HasPostCascadeStep => m_ignited;

    public override bool IsExplosion => true;

    public override bool CanFloat => m_canFloat;

    public override bool OnDestroyed(IGameLogic gameLogic)
    {
        m_ignited = true;
        // The piece has to outlast this call, because Explode still needs it as the damager and
        // disposes it itself.
        return false;
    }

    public override bool UpdatePostCascade(IGameLogic gameLogic)
    {
        if (!m_ignited)
        {
            return false;
        }

        Explode(gameLogic);
        return true;
    }

    public virtual void Explode(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        (int centerX, int centerY, int centerZ) = BlastCenter();

        for (int y = centerY - 1; y <= centerY + 1; y++)
        {
            for (int x = centerX - 1; x <= centerX + 1; x++)
            {
                bool isCenter = x == centerX && y == centerY;
                // Outside the centre, a matchable shields the tile under it. This pass runs before
                // the objects are damaged, so a matchable that the blast is about to remove still
                // counts.
                if (isCenter || grid.GetTileObject(x, y, centerZ) is not { IsMatchable: true })
                {
                    grid.ApplyTileDamage(x, y, this);
                }
            }
        }

        for (int y = centerY - 1; y <= centerY + 1; y++)
        {
            for (int x = centerX - 1; x <= centerX + 1; x++)
            {
                DamageObject(gameLogic, x, y, centerZ);
                DamageObject(gameLogic, x, y, centerZ - 1);
            }
        }

        // The layer above is hit at the centre alone. With the centre on layer 0, all nine cells
        // are hit on layers 0 and -1, but only one on layer 1.
        DamageObject(gameLogic, centerX, centerY, centerZ + 1);
        Dispose(GetDisposeReasonByDamager(this));
    }

    private void DamageObject(IGameLogic gameLogic, int x, int y, int z)
    {
        var target = gameLogic.Grid.GetTileObject(x, y, z);
        if (IsDamageable(target))
        {
            target!.ApplyDamage(this, gameLogic, DisposeReasons.Unknown);
        }
    }
}
