/*
 * A blast piece with two forms, chosen once by a constructor flag: a static one, or one that moves
 * and cascades. The same flag picks the type from which ColorIndex counts, so the numbering of
 * both type ranges must follow that of the matchables.
 */
namespace Plumora.Board;

public class ExplodingColoredTileObject : ExplodingTileObject
{
    private readonly bool m_explodingColoredTileCanMoveAndCascade;

    public ExplodingColoredTileObject(int x, int y, Type type, int health, bool canFloat, bool canMoveAndCascade)
        : base(x, y, type, health, canFloat)
    {
        m_explodingColoredTileCanMoveAndCascade = canMoveAndCascade;
    }

    public override bool IsStatic => !m_explodingColoredTileCanMoveAndCascade;

    public override bool CanCascade => m_explodingColoredTileCanMoveAndCascade;

    public override bool CanMoveInternal => m_explodingColoredTileCanMoveAndCascade;

    private int ColorIndex => TileObjectType -
        (m_explodingColoredTileCanMoveAndCascade ? Type.GemblockMarble1 : Type.ColoredLava1);

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match)
    {
        if (!TakesHits)
        {
            return;
        }

        bool isSameColor = match.TileObjectType - Type.Matchable1 == ColorIndex;
        // A match of the piece's own colour passes 0, another colour one less than the current
        // health: at health 3 that is 2.
        TakeCollateralHit(gameLogic, isSameColor ? 0 : m_health - 1);
    }
}
