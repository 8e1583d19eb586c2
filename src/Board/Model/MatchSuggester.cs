/*
 * Exposes the suggestion lookup of IMatchSuggester as a virtual method open to overriding.
 */
namespace Plumora.Board;

public class MatchSuggester : IMatchSuggester
{
    public virtual Match? FindMatchSuggestion(IGameLogic gameLogic, IMatchLogic matchLogic, bool validateMatches) => throw new NotImplementedException();
}
