using Plumora.Game.Hatchlings;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The guests of a party. Places and order are the server's.</summary>
public sealed class ColorPartyLeagueModel(string id) : LeaderboardModel<ColorPartyLeaderboardEntry>(id)
{
    public void Update(IProfileNameManager? names, string socialNetworkId, ColorPartyInfo? standings)
    {
        if (standings != null)
            Take(standings.players.Length, standings.configName, standings.players, standings.myIndex, standings.prizeTiers);
        IsUpdated = true;
        foreach (var row in m_entries)
            row.Introduce(names, socialNetworkId);
    }
}
