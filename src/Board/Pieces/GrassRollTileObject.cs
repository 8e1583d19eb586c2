/*
 * Lays grass in the shape of a cross when it is destroyed. OnDestroyed runs Explode at once, which
 * treats the blast centre on its own layer and then sends four arms along layer 0. Each arm goes
 * on until a cell cannot be moved through.
 */
namespace Plumora.Board;

public class GrassRollTileObject : BreakableTileObject
{
    private readonly bool m_canFloat;

    public GrassRollTileObject(int x, int y, Type type, int health, bool canFloat)
        : base(x, y, type, health)
    {
        m_canFloat = canFloat;
    }

    public override bool IsExplosion => true;

    public override bool CanFloat => m_canFloat;

    public override bool OnDestroyed(IGameLogic gameLogic)
    {
        Explode(gameLogic);
        return true;
    }

    public virtual void Explode(IGameLogic gameLogic)
    {
        (int centerX, int centerY, int centerZ) = BlastCenter();
        SpreadUnder(gameLogic, centerX, centerY, centerZ);
        SpreadAlong(gameLogic, centerX, centerY, -1, 0);
        SpreadAlong(gameLogic, centerX + 1, centerY, 1, 0);
        SpreadAlong(gameLogic, centerX, centerY - 1, 0, -1);
        SpreadAlong(gameLogic, centerX, centerY + 1, 0, 1);
    }

    private void SpreadAlong(IGameLogic gameLogic, int x, int y, int dx, int dy)
    {
        // The loop has no limit of its own: it relies on CanMoveThrough to refuse cells beyond the
        // board.
        while (gameLogic.Grid.CanMoveThrough(x, y, 0))
        {
            SpreadUnder(gameLogic, x, y, 0);
            x += dx;
            y += dy;
        }
    }

    private void SpreadUnder(IGameLogic gameLogic, int x, int y, int z)
    {
        gameLogic.ChangeTile(x, y, z, this, GridTile.Type.Grass);
        // Read after ChangeTile, so the tile takes damage only if it is still marked for grass at
        // that point. A missing tile fails the pattern.
        if (gameLogic.Grid.GetTile(x, y) is { ShouldSpreadGrass: true })
        {
            gameLogic.Grid.ApplyTileDamage(x, y, this);
        }
    }
}
