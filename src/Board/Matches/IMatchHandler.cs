namespace Plumora.Board;

/// <summary>Rewards a removed match.</summary>
public interface IMatchHandler
{
    void HandleMatch(int x, int y, Match.Type type, IGameLogic gameLogic);
}
