/*
 * Counts its turns in m_fishingStep and attacks on the turn that finds the counter at 2: the first
 * two turns raise it from 0 to 2, the third attacks and sets it back. A stun also clears the
 * counter. An attack collects the birds in reach, draws one of them and disposes it.
 */
namespace Plumora.Board;

/// <summary>Never moves; on every third turn it hooks a bird within reach.</summary>
public class FishingLizardTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    private const int Reach = 2;
    private const int AttackStep = 2;

    private int m_fishingStep;

    public int CurrentFishingStep => m_fishingStep;

    public override void UpdateTurn(IGameLogic gameLogic)
    {
        if (IsStunned)
        {
            StayStunned();
            m_fishingStep = 0;
        }
        else if (m_fishingStep == AttackStep)
        {
            Attack(gameLogic);
        }
        else
        {
            m_fishingStep++;
        }
    }

    private void Attack(IGameLogic gameLogic)
    {
        FindTargets(gameLogic.Grid);
        TileObject? victim = null;
        // An empty list has nothing to draw from, so no random number is used. The attack is still
        // announced, with a null victim, and the counter still restarts.
        if (m_attackTargets.Count > 0)
        {
            (int x, int y) = UnpackCell(PickCell(m_attackTargets, gameLogic));
            victim = gameLogic.Grid.GetTopTileObject(x, y);
        }

        GameEvents.Handler.EnemyAttacked(this, victim);
        gameLogic.TemporaryObjectUpdateCounterIncrement = true;
        victim?.Dispose(DisposeReasons.CatchedByFishingLizard);
        // The flag is meant for the disposal alone and must be lowered again before the turn goes
        // on.
        gameLogic.TemporaryObjectUpdateCounterIncrement = false;
        m_fishingStep = 0;
    }

    private void FindTargets(GameGrid grid)
    {
        int centreX = IsLuggage ? m_x : m_tileX;
        int centreY = IsLuggage ? m_y : m_tileY;
        m_attackTargets.Clear();
        for (int dx = -Reach; dx <= Reach; dx++)
        {
            for (int dy = -Reach; dy <= Reach; dy++)
            {
                // Of the five by five cells, the four corners and the lizard's own are left out,
                // which leaves 20: an offset of (2, 1) is in reach, (2, 2) is not.
                bool isCorner = Math.Abs(dx) == Reach && Math.Abs(dy) == Reach;
                if (!isCorner && (dx != 0 || dy != 0)
                    && grid.GetTopTileObject(centreX + dx, centreY + dy) is { IsHero: true, IsDisposed: false })
                {
                    m_attackTargets.Add(PackCell(centreX + dx, centreY + dy));
                }
            }
        }
    }
}
