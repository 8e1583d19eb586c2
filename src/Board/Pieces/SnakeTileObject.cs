/*
 * Attack collects the cells that can take goo, draws one and covers its top piece. The piece is
 * tested again after the draw, and the event is sent only if goo was really added.
 */
namespace Plumora.Board;

/// <summary>Moves twice, then spits goo over a matchable anywhere on the board.</summary>
public class SnakeTileObject(int x, int y, TileObject.Type type) : AttackingEnemyTileObject(x, y, type)
{
    protected override void Attack(IGameLogic gameLogic)
    {
        var grid = gameLogic.Grid;
        FindGooTargets(grid);
        if (m_attackTargets.Count == 0)
        {
            return;
        }

        (int x, int y) = UnpackCell(PickCell(m_attackTargets, gameLogic));
        if (grid.GetTopTileObject(x, y) is { IsMatchable: true, CanMove: true } victim)
        {
            victim.AddGoo(this);
            GameEvents.Handler.EnemyAttacked(this, victim);
        }
    }
}
