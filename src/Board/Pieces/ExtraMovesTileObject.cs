/*
 * Grants a fixed number of extra turns when it is destroyed; under an IGameLogic that is not a
 * GameLogic the cast gives null and nothing is granted.
 */
namespace Plumora.Board;

public class ExtraMovesTileObject : BreakableTileObject
{
    private readonly int m_extraMovesAmount;

    public ExtraMovesTileObject(int x, int y, Type type, int health, int extraMovesAmount)
        : base(x, y, type, health)
    {
        m_extraMovesAmount = extraMovesAmount;
    }

    public int ExtraMovesAmount => m_extraMovesAmount;

    public override bool OnDestroyed(IGameLogic gameLogic)
    {
        (gameLogic as GameLogic)?.AddExtraTurnsFromExtraMovesTileObject(m_extraMovesAmount);
        return true;
    }
}
