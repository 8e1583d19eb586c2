/*
 * Gathers the booster entry points of the board logic: power-ups aimed at a single cell, two
 * queries about finishing the level with a booster, and a pre-game booster with one option.
 */
namespace Plumora.Board;

public partial class CrumbixGameLogic
{
    public virtual void UsePowerUp(IntVec2 tile) => throw new NotImplementedException();
    public virtual void UseHammerPowerUp(IntVec2 tile) => throw new NotImplementedException();
    public virtual void UseColorRemoverPowerUp(IntVec2 tile) => throw new NotImplementedException();
    public bool CanCompleteLevelWithHammer() => throw new NotImplementedException();
    /// <summary>
    /// Answers with a piece type, where the hammer query answers with a plain bool.
    /// </summary>
    public TileObject.Type CanCompleteLevelWithColorRemover() => throw new NotImplementedException();
    public void ApplyPreGameWennet(bool isDamageThreeTiles) => throw new NotImplementedException();
}
