using srv;

namespace Plumora.Game.Competitions;

/// <summary>The guests of a party. Places and order are the server's.</summary>
public sealed class ColorPartyLeagueModel(string id) : LeaderboardModel<ColorPartyLeaderboardEntry>(id)
{
    public void Update(ColorPartyInfo standings) =>
        Take(standings.players.Length, standings.configName, standings.players, standings.myIndex, standings.prizeTiers);
}
