namespace Plumora.Board;

/// <summary>Finds one move that the player can make.</summary>
public interface IMatchSuggester
{
    Match? FindMatchSuggestion(IGameLogic gameLogic, IMatchLogic matchLogic, bool validateMatches);
}
