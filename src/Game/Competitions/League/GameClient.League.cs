using System.Text.Json;
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void GetLeague(string campaignId, Action<GameRequestError, LeagueResponse?> handler) => SendNow(new RequestGetLeague(campaignId), handler);

    public void GetLeaderboard(string eventId, Action<GameRequestError, LeaderboardResponse?> handler) => SendNow(new RequestLeaderboard(eventId), handler);

    public void ClaimLeaderboard(string leaderboardId, Action<GameRequestError, ClaimLeaderboardResponse?> handler, bool test = false) => SendNow(new RequestClaimLeaderboard(leaderboardId, test), WithStatus(handler));

    public void ClaimLeague(string campaignId, Action<GameRequestError, ClaimLeagueResponse?> handler, bool test = false) => SendNow(new RequestClaimLeague(campaignId, test), WithStatus(handler));

    /// <summary>For testers: what happens to which league, race, party or team, such as "league?end=true". The text says why it doesn't.</summary>
    public void DebugChangeLeague(string change, Action<GameRequestError, string> handler)
    {
        RequestChangeLeague? request = null;
        EnqueueWhenLoggedIn(() => request = new RequestChangeLeague(change), (error, _) => handler(error, request?.Reason ?? ""));
    }
}

internal sealed class RequestChangeLeague(string change) : PayloadRequest<PlayerStatusResponse>("/dev/" + change, "DebugChangeLeague")
{
    /// <summary>Empty when it wasn't the game's server that refused.</summary>
    public string Reason => Refusal.StartsWith('{') ? JsonSerializer.Deserialize<ResponseBase>(Refusal, Records.Plain)!.errorMsg : "";
}

internal sealed class RequestGetLeague(string id) : PlainRequest<LeagueResponse>("/league/" + Uri.EscapeDataString(id));

internal sealed class RequestLeaderboard(string id) : PlainRequest<LeaderboardResponse>("/event/leaderboard/" + Uri.EscapeDataString(id));

internal sealed class RequestClaimLeaderboard(string id, bool test) : PayloadRequest<ClaimLeaderboardResponse>($"/leaderboard/{Uri.EscapeDataString(id)}/claim{(test ? "?test=true" : "")}", "LeaderboardClaim", 2);

public sealed class RequestClaimLeague(string id, bool test) : ClaimRequest<ClaimLeagueResponse>(
    $"/league/{Uri.EscapeDataString(id)}/claim{(test ? "?test=true" : "")}", "LeagueClaim", data: new RequestClaimLeague.ClaimLeagueRequestData { wish = WishFor(id) })
{
    private static Guid WishFor(string id) => GameProgress.Instance?.UntoldLeague is { } untold && untold.League == id ? untold.Wish : Guid.Empty;

    public sealed class ClaimLeagueRequestData : RequestPlayerStatus.RequestData
    {
        /// <summary>Tells this device, which may ask again, from the player's others.</summary>
        public Guid wish;
    }
}
