using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The board of a super streak. Places and order are the server's.</summary>
public sealed class SSLeagueModel(string id) : LeaderboardModel<SSLeagueEntry>(id)
{
    public bool Update(IProfileNameManager? names, string socialNetworkId, SSLeaderboardResponse response)
    {
        if (string.IsNullOrEmpty(response.id) || response.id != id)
            return false;
        Take(response.limit, response.configName, response.players, response.myIndex, response.prizeTiers);
        IsUpdated = true;
        foreach (var row in m_entries)
            row.Introduce(names, socialNetworkId);
        EventManager.SendSimpleEvent(Events.SSLeagueUpdated);
        return true;
    }
}
