using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>One board of the leagues, with the way to its newest state.</summary>
public sealed class League(string id) : LeaderboardSource(id)
{
    private readonly bool m_isPeakLeague = IsPeakLeagueId(id);

    public LeagueModel Data { get; } = new(id);

    public static bool IsPeakLeagueId(string id) =>
        id.Length > 0 && (PeakLeagueManager.Instance?.GetLeagueId() == id || GameProgress.Instance?.GetUnclaimedPeakLeagueIds().Contains(id) == true);

    public void Update()
    {
        if (!Begin())
            return;
        EventManager.SendSimpleEvent(Events.LeagueUpdateStarted);
        Log.Info($"League::Update - update for leaderboard \"{Id}\"");
        if (GameClient.Instance is not { } client)
            return;
        if (m_isPeakLeague)
            client.GetLeaderboard(Id, (error, response) => Take("Peak League", error, response is { } told ? ToLeague(told) : null));
        else
            client.GetLeague(Id, (error, response) => Take("League", error, response));
    }

    private void Take(string kind, GameRequestError error, LeagueResponse? response)
    {
        if (error == GameRequestError.NoError && response is { errorMsg: "" or null } && Data.Update(response))
        {
            Log.Info($"League::UpdateLeaderboard - updated leaderboard \"{Id}\"");
            return;
        }

        GameClient.LogError(error, $"{kind}::Update - error updating leaderboard \"{Id}\" {error}");
        EventManager.SendSimpleEvent(Events.LeagueUpdateFailed);
    }

    private static LeagueResponse ToLeague(LeaderboardResponse told) => new()
    {
        id = told.id, limit = told.limit, players = told.players, myIndex = told.myIndex, prizeTiers = told.prizeTiers, promotedLowestRank = -1, demotedHighestRank = -1,
    };
}
