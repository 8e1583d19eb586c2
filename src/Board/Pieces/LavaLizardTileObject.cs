/*
 * Attack lists the corners of the blocks that may burn, draws one and damages its four pieces. The
 * list is rebuilt for each attack, and with no candidate the attack ends without an event.
 */
namespace Plumora.Board;

/// <summary>Moves twice, then burns a block of two by two cells anywhere on the board.</summary>
public class LavaLizardTileObject(int x, int y, TileObject.Type type) : AttackingEnemyTileObject(x, y, type)
{
    protected override void Attack(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        FindTargets(grid);
        if (m_attackTargets.Count == 0)
        {
            return;
        }

        (int x, int y) = UnpackCell(PickCell(m_attackTargets, gameLogic));
        var victims = GetBlock(grid, x, y);
        GameEvents.Handler.EnemyAttacked(this, Array.Find(victims, static victim => victim is not null));
        gameLogic.TemporaryObjectUpdateCounterIncrement = true;
        foreach (var victim in victims)
        {
            victim?.ApplyDamage(this, gameLogic, DisposeReasons.Unknown);
        }

        gameLogic.TemporaryObjectUpdateCounterIncrement = false;
    }

    private void FindTargets(GameGrid grid)
    {
        m_attackTargets.Clear();
        // The corner stops one short of the edge so that the block fits: a width of 8 gives x from
        // 0 to 6.
        for (int x = 0; x < grid.Width - 1; x++)
        {
            for (int y = 0; y < grid.Height - 1; y++)
            {
                // The pattern fails on null, so one empty cell rules out the block.
                if (Array.TrueForAll(GetBlock(grid, x, y), static victim => victim is { IsEnemy: false, IsBoss: false }))
                {
                    m_attackTargets.Add(PackCell(x, y));
                }
            }
        }
    }
}
