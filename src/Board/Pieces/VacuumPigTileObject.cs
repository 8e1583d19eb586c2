/*
 * Attacks the board in two ways: VacuumGameboard disposes of heroes and loose matchable pieces,
 * and ShootGoo covers single pieces with goo. The first turn clears the board, and later turns go
 * through TakeSkillTurn. Entering the red state clears it again and sets a flag, which
 * BossUpdateTurnEnded turns into two extra shots. Both attacks use m_attackTargets as a work list
 * of packed cells, so each has to refill it before use.
 */
namespace Plumora.Board;

/// <summary>Clears the whole board on its first turn and when it gets angry, and spits goo on the others.</summary>
public class VacuumPigTileObject(int x, int y, TileObject.Type type, int width, int height, int maxHP, int redStateHP)
    : BossTileObject(x, y, type, width, height, maxHP, redStateHP)
{
    private int m_turnCounter;
    /// <summary>
    /// Set by the first red attack and used up at the end of a turn.
    /// </summary>
    private bool m_extraSkillOnFirstTimeEnterRedState;

    /// <summary>The pieces of the last goo shot.</summary>
    public List<TileObject> GooTargets { get; } = [];

    public override int GreenStateSkillTurnInterval => 2;

    public override void BossUpdateTurn(IGameLogic gameLogic)
    {
        // Rises on the clearing turn as well, though no skill turn is taken then.
        m_skillTurnCounter++;
        if (m_turnCounter++ == 0)
        {
            VacuumGameboard(gameLogic);
        }
        else
        {
            TakeSkillTurn(gameLogic);
        }
    }

    // Keeps the damagers: each piece can cost this boss one hit point in the whole level.
    public override void BossUpdateTurnEnded(IGameLogic gameLogic)
    {
        if (m_extraSkillOnFirstTimeEnterRedState)
        {
            // Cleared before the shots, so they come once for each time the flag is set.
            m_extraSkillOnFirstTimeEnterRedState = false;
            ShootGoo(gameLogic, 2);
        }
    }

    public override void ActionOnNotAttack(IGameLogic gameLogic, bool isDamaged) => TauntUnlessDamaged(isDamaged);

    public override void GreenStateAttack(IGameLogic gameLogic) => ShootGoo(gameLogic, 1);

    public override void RedStateAttack(IGameLogic gameLogic, bool isFirstTimeEnterRedState)
    {
        if (isFirstTimeEnterRedState)
        {
            VacuumGameboard(gameLogic);
            // The board has just been emptied here, so the goo waits for the end of the turn.
            m_extraSkillOnFirstTimeEnterRedState = true;
        }
        else
        {
            ShootGoo(gameLogic, 1);
        }
    }

    private void VacuumGameboard(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        // Cells are gathered first and emptied afterwards, so that disposing of pieces can't
        // disturb the scan.
        m_attackTargets.Clear();
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                // A hero goes in any condition; a matchable piece is spared if it can't move or is
                // in ice.
                if (grid.GetTopTileObject(x, y) is { IsHero: true } or { IsMatchable: true, CanMove: true, IsInIce: false })
                {
                    m_attackTargets.Add(PackCell(x, y));
                }
            }
        }

        if (m_attackTargets.Count == 0)
        {
            return;
        }

        // Raised while the victims still exist. It names the one in the lowest column, and in the
        // lowest y there.
        GameEvents.Handler.EnemyAttacked(this, GetTop(grid, m_attackTargets[0]));
        gameLogic.TemporaryObjectUpdateCounterIncrement = true;
        foreach (int cell in m_attackTargets)
        {
            // The cell is read again, because disposing of an earlier victim may have changed what
            // lies on top.
            if (GetTop(grid, cell) is { } victim && (victim.IsHero || victim is { IsMatchable: true, CanMove: true }))
            {
                if (victim.IsCollectBingoToken && gameLogic is CrumbixGameLogic rules)
                {
                    // A level has few of them, and usually all lie there when the boar clears the board.
                    rules.CurrentBingoTokensCreated--;
                }

                // The token marks go before Dispose, so that the disposal sees a piece without
                // tokens.
                victim.IsCollectToken = false;
                victim.IsCollectBingoToken = false;
                victim.IsCollectRaidToken = false;
                victim.Dispose(DisposeReasons.DestroyedByVacuumPig);
            }
        }

        gameLogic.TemporaryObjectUpdateCounterIncrement = false;
    }

    /// <summary>
    /// Fires up to count shots, fewer if the targets run out. GooTargets keeps the hits of the
    /// latest call, and stays empty if there were none.
    /// </summary>
    private void ShootGoo(IGameLogic gameLogic, int count)
    {
        GooTargets.Clear();
        FindGooTargets(gameLogic.Grid);
        for (int shot = 0; shot < count && m_attackTargets.Count > 0; shot++)
        {
            int cell = PickCell(m_attackTargets, gameLogic);
            if (GetTop(gameLogic.Grid, cell) is { IsMatchable: true, CanMove: true } victim)
            {
                // Only the first shot can raise the event, so a volley of two doesn't announce two
                // attacks.
                if (shot == 0)
                {
                    GameEvents.Handler.EnemyAttacked(this, victim);
                }

                GooTargets.Add(victim);
                victim.AddGoo(this);
            }

            // A cell leaves the list whether or not it was hit, so the second shot can't pick it
            // again.
            m_attackTargets.Remove(cell);
        }
    }

    private static TileObject? GetTop(GameGrid grid, int cell)
    {
        (int x, int y) = UnpackCell(cell);
        return grid.GetTopTileObject(x, y);
    }
}
