/*
 * Runs an enemy's turns on a countdown: at 2 and 1 it moves, at 0 the subclass's Attack runs and
 * the count returns to 2. A stunned turn leaves the count alone, so the cycle resumes where it
 * stopped.
 */
namespace Plumora.Board;

/// <summary>Two turns of walking, then one of attacking.</summary>
public abstract class AttackingEnemyTileObject(int x, int y, TileObject.Type type) : EnemyTileObject(x, y, type)
{
    private const int MovesBetweenAttacks = 2;

    private int m_movesBeforeAttack = MovesBetweenAttacks;

    public override void UpdateTurn(IGameLogic gameLogic)
    {
        if (IsStunned)
        {
            StayStunned();
        }
        else if (m_movesBeforeAttack > 0)
        {
            MakeMove(gameLogic);
            m_movesBeforeAttack--;
        }
        else
        {
            Attack(gameLogic);
            m_movesBeforeAttack = MovesBetweenAttacks;
        }
    }

    protected abstract void Attack(IGameLogic gameLogic);
}
