/*
 * Attacks by damaging pieces on the ground layer and spawning an enemy where each one stood. The
 * state methods choose the number and type of the enemies, FindTargets refills the two target
 * lists, and PickVictims draws from them. Both lists are scratch space for a single attack and
 * hold packed cells, not pieces.
 */
namespace Plumora.Board;

/// <summary>Turns pieces into new enemies, birds first.</summary>
public class GrandhogTileObject(int x, int y, TileObject.Type type, int width, int height, int maxHP, int redStateHP)
    : BossTileObject(x, y, type, width, height, maxHP, redStateHP)
{
    private readonly List<int> m_priorityAttackTargets = [];

    public override int GreenStateSkillTurnInterval => 2;

    public override void ActionOnNotAttack(IGameLogic gameLogic, bool isDamaged) => TauntUnlessDamaged(isDamaged);

    public override void GreenStateAttack(IGameLogic gameLogic) => Attack(gameLogic, 2, Type.Enemy1);

    public override void RedStateAttack(IGameLogic gameLogic, bool isFirstTimeEnterRedState)
    {
        // Entering the red state brings two EnemyTurtleCactus once; later red attacks bring a
        // single Enemy1.
        if (isFirstTimeEnterRedState)
        {
            Attack(gameLogic, 2, Type.EnemyTurtleCactus);
        }
        else
        {
            Attack(gameLogic, 1, Type.Enemy1);
        }
    }

    private void Attack(IGameLogic gameLogic, int count, Type spawnType)
    {
        FindTargets(gameLogic.Grid);
        var victims = PickVictims(gameLogic, count);
        // Leaves before the event and the counter flag, so an attack without victims has no effect
        // on the board.
        if (victims.Count == 0)
        {
            return;
        }

        GameEvents.Handler.EnemyAttacked(this, victims[0]);
        gameLogic.TemporaryObjectUpdateCounterIncrement = true;
        foreach (var victim in victims)
        {
            // The position is read before the hit, so the spawn does not depend on what the damage
            // does to the victim.
            int x = victim.X;
            int y = victim.Y;
            victim.ApplyDamage(this, gameLogic, DisposeReasons.Unknown);
            Spawn(gameLogic, x, y, spawnType);
        }

        gameLogic.TemporaryObjectUpdateCounterIncrement = false;
    }

    private List<TileObject> PickVictims(IGameLogic gameLogic, int count)
    {
        var grid = gameLogic.Grid;
        List<TileObject> victims = [];
        // This counts cells, not pieces, so it can promise too much: a lone bird on four cells
        // allows two picks, but the first one empties the list. The check for an empty list inside
        // the loop covers that case.
        int picks = Math.Min(count, m_priorityAttackTargets.Count + m_attackTargets.Count);
        for (int pick = 0; pick < picks; pick++)
        {
            // Chosen anew for each pick, so matchables fill up what the birds leave open: with one
            // bird, five matchables and a count of 2, one of each is taken.
            var targets = m_priorityAttackTargets.Count > 0 ? m_priorityAttackTargets : m_attackTargets;
            if (targets.Count == 0)
            {
                break;
            }

            int cell = PickCell(targets, gameLogic);
            if (GetPiece(grid, cell) is { IsDisposed: false } victim)
            {
                victims.Add(victim);
                // A large bird is listed with each of its cells.
                targets.RemoveAll(other => GetPiece(grid, other) == victim);
            }
        }

        return victims;
    }

    private static TileObject? GetPiece(GameGrid grid, int cell)
    {
        (int x, int y) = UnpackCell(cell);
        return grid.GetTileObject(x, y, 0);
    }

    private void FindTargets(GameGrid grid)
    {
        m_priorityAttackTargets.Clear();
        m_attackTargets.Clear();
        // The scan order decides which cell a random index stands for; another order would pick
        // other victims from the same draws.
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                // Pieces in water are no targets, so no enemy is spawned there either.
                if (grid.GetIsWaterOrWaterVortex(x, y))
                {
                    continue;
                }

                switch (grid.GetTileObject(x, y, 0))
                {
                    // Tested first, so a bird is listed with the priority targets even if it is
                    // matchable too.
                    case { IsHero: true }:
                        m_priorityAttackTargets.Add(PackCell(x, y));
                        break;
                    case { IsMatchable: true, IsInGoo: false, IsInIce: false }:
                        m_attackTargets.Add(PackCell(x, y));
                        break;
                }
            }
        }
    }
}
