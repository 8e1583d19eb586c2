/*
 * A static piece that matches cannot hurt, since its ApplyCollateralDamage does nothing.
 */
namespace Plumora.Board;

public class GooTileObject : StaticTileObject
{
    public GooTileObject(int x, int y, Type type, int health)
        : base(x, y, type, health) { }

    public override void ApplyCollateralDamage(IGameLogic gameLogic, Match match) { }
}
