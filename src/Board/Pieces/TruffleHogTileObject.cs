/*
 * Moves a boss of 2x2 cells to another block of the board, and does so in the same way in the
 * green and the red state. FindLandingSpots fills m_attackTargets with the packed corners of
 * suitable blocks, and PickCell chooses one of them. Attack then takes the boss off the grid,
 * grows mushrooms in the four cells it left, disposes of the pieces in the new block and puts the
 * boss there.
 */
namespace Plumora.Board;

/// <summary>Jumps to another place, crushes what lies there, and leaves mushrooms behind.</summary>
public class TruffleHogTileObject(int x, int y, TileObject.Type type, int width, int height, int maxHP, int redStateHP)
    : BossTileObject(x, y, type, width, height, maxHP, redStateHP)
{
    public override int GreenStateSkillTurnInterval => 2;

    public override void ActionOnNotAttack(IGameLogic gameLogic, bool isDamaged) => TauntUnlessDamaged(isDamaged);

    public override void GreenStateAttack(IGameLogic gameLogic) => Attack(gameLogic);

    public override void RedStateAttack(IGameLogic gameLogic, bool isFirstTimeEnterRedState) => Attack(gameLogic);

    private void Attack(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        FindLandingSpots(grid);
        // Without a landing spot the attack ends before any event or change to the board.
        if (m_attackTargets.Count == 0)
        {
            return;
        }

        int oldX = m_x;
        int oldY = m_y;
        (int x, int y) = UnpackCell(PickCell(m_attackTargets, gameLogic));
        // Read while the board is untouched, so the mushrooms spawned below can't be among the
        // victims.
        var victims = GetBlock(grid, x, y);
        GameEvents.Handler.EnemyAttacked(this, this);
        gameLogic.TemporaryObjectUpdateCounterIncrement = true;
        // Must come before the mushrooms: the fertility test then sees the old cells without the
        // boss.
        grid.RemoveTileObject(this);
        SpreadToLocation(gameLogic, oldX, oldY);
        SpreadToLocation(gameLogic, oldX + 1, oldY);
        SpreadToLocation(gameLogic, oldX, oldY + 1);
        SpreadToLocation(gameLogic, oldX + 1, oldY + 1);
        foreach (var victim in victims)
        {
            if (victim is not null)
            {
                grid.RemoveTileObject(victim);
                victim.Dispose(DisposeReasons.DestroyedByTruffleHog);
            }
        }

        // The victims are gone by now, so the boss can take layer 0.
        grid.AddTileObject(x, y, 0, this);
        m_x = x;
        m_y = y;
        gameLogic.TemporaryObjectUpdateCounterIncrement = false;
    }

    private void FindLandingSpots(GameGrid grid)
    {
        m_attackTargets.Clear();
        // Both loops stop one short because a block also needs x + 1 and y + 1: on a board 9 wide
        // the last x is 7, for columns 7 and 8.
        for (int x = 0; x < grid.Width - 1; x++)
        {
            for (int y = 0; y < grid.Height - 1; y++)
            {
                if (IsLandable(grid, x, y) && IsLandable(grid, x + 1, y)
                    && IsLandable(grid, x, y + 1) && IsLandable(grid, x + 1, y + 1))
                {
                    m_attackTargets.Add(PackCell(x, y));
                }
            }
        }
    }

    /// <summary>
    /// A piece on top must stand on layer 0. Goo and ice rule out a matchable piece, but not a
    /// hero.
    /// </summary>
    private static bool IsLandable(GameGrid grid, int x, int y) =>
        grid.GetIsInteractive(x, y)
        && !grid.GetIsWaterOrWaterVortex(x, y)
        && grid.GetTopTileObject(x, y)
            is null or { Z: 0, IsHero: true } or { Z: 0, IsMatchable: true, IsInGoo: false, IsInIce: false };

    private static void SpreadToLocation(IGameLogic gameLogic, int x, int y)
    {
        if (MushroomGroupLogic.IsFertile(gameLogic.Grid, x, y))
        {
            Spawn(gameLogic, x, y, Type.StaticMushroom);
        }
    }
}
