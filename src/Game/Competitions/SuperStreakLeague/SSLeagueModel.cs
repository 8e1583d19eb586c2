using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The board of a super streak. Places and order are the server's.</summary>
public sealed class SSLeagueModel(string id) : LeaderboardModel<SSLeagueEntry>(id)
{
    public bool Update(SSLeaderboardResponse response)
    {
        if (string.IsNullOrEmpty(response.id) || response.id != id)
            return false;
        Take(response.limit, response.configName, response.players, response.myIndex, response.prizeTiers);
        EventManager.SendSimpleEvent(Events.SSLeagueUpdated);
        return true;
    }
}
