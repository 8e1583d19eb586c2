namespace Plumora.Board;

public sealed class Match4Handler : IMatchHandler
{
    public void HandleMatch(int x, int y, Match.Type type, IGameLogic gameLogic) => throw new NotImplementedException();
}
