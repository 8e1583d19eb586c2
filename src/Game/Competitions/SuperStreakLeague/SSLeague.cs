using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>One board of a super streak, with the way to its newest state.</summary>
public sealed class SSLeague(string id) : LeaderboardSource(id)
{
    public SSLeagueModel Data { get; } = new(id);

    public void Update()
    {
        if (!Begin())
            return;
        EventManager.SendSimpleEvent(Events.SSLeagueUpdateStarted);
        GameClient.Instance?.GetSSLeaderboard(Id, (error, response) =>
        {
            if (error != GameRequestError.NoError || response is not { errorMsg: "" or null } || !Data.Update(response))
                EventManager.SendSimpleEvent(Events.SSLeagueUpdateFailed);
        });
    }
}
