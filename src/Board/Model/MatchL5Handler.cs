/*
 * Puts a Hero3 piece on the matched cell and marks it as made by a match and as collecting the
 * colour party token.
 */
namespace Plumora.Board;

public sealed class MatchL5Handler : IMatchHandler
{
    public void HandleMatch(int x, int y, Match.Type matchType, IGameLogic gameLogic)
    {
        TileObject hero = gameLogic.CreateTileObject(x, y, y, TileObject.Type.Hero3);
        hero.Creator = TileObject.Creators.Match;
        hero.IsCollectColorPartyToken = true;
    }
}
