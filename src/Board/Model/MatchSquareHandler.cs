/*
 * Puts a Hero4 piece on the matched cell and marks its creator as a match, leaving the token flag
 * untouched.
 */
namespace Plumora.Board;

public sealed class MatchSquareHandler : IMatchHandler
{
    public void HandleMatch(int x, int y, Match.Type matchType, IGameLogic gameLogic)
    {
        TileObject hero = gameLogic.CreateTileObject(x, y, y, TileObject.Type.Hero4);
        hero.Creator = TileObject.Creators.Match;
    }
}
