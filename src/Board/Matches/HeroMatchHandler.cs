namespace Plumora.Board;

/// <summary>Rewards a match with a bird on its cell.</summary>
public abstract class HeroMatchHandler(TileObject.Type hero, bool isColorPartyToken = true) : IMatchHandler
{
    public void HandleMatch(int x, int y, Match.Type matchType, IGameLogic gameLogic)
    {
        var created = gameLogic.CreateTileObject(x, y, y, hero);
        created.Creator = TileObject.Creators.Match;
        created.IsCollectColorPartyToken = isColorPartyToken;
    }
}
