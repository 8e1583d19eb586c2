namespace Plumora.Board;

public partial class CrumbixGameLogic
{
    public bool TrySwitchObjects(int x1, int y1, int x2, int y2) => throw new NotImplementedException();

    /// <summary>What the swap would match at the first and at the second cell; empty when it isn't allowed.</summary>
    public List<Match?> GetMatchAfterMove(int x, int y, int dx, int dy) => throw new NotImplementedException();

    public List<TileObject> ApplyExtraPowerUps(List<TileObject.Type> heroes, bool isExtraTurnBoosters, bool isStreakBoosters) => throw new NotImplementedException();
    public void RefreshStateMachine() => throw new NotImplementedException();
    public void ValidatePredefinedBoostersPositions() => throw new NotImplementedException();
}
