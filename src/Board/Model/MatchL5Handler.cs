namespace Plumora.Board;

public sealed class MatchL5Handler : IMatchHandler
{
    public void HandleMatch(int x, int y, Match.Type type, IGameLogic gameLogic) => throw new NotImplementedException();
}
