/*
 * Shapes match lookup and temporary tile switches as virtual methods of IMatchLogic, so a subclass
 * can override them one by one; cancelling takes no arguments, so the switch to undo has to be
 * known to the instance.
 */
namespace Plumora.Board;

public class MatchLogic : IMatchLogic
{
    public MatchLogic(bool isSquareMatchOn) => throw new NotImplementedException();

    public virtual bool ApplyTemporaryTopTileSwitch(GameGrid grid, int sourceX, int sourceY, int targetX, int targetY) => throw new NotImplementedException();
    public virtual void CancelTemporaryTopTileSwitch() => throw new NotImplementedException();
    public virtual Match? GetMatch(GameGrid grid, int x, int y, bool ignoreRest) => throw new NotImplementedException();
    public virtual bool CheckMatch(GameGrid grid, int x, int y) => throw new NotImplementedException();
    public virtual bool ContainsMatches(GameGrid grid) => throw new NotImplementedException();
    public virtual void SetIsSquareMatchOn(bool isOn) => throw new NotImplementedException();
}
