using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void GetSSLeaderboard(string eventId, Action<GameRequestError, SSLeaderboardResponse?> handler) => SendNow(new RequestSSLeaderboard(eventId), handler);
}

internal sealed class RequestSSLeaderboard(string id) : PlainRequest<SSLeaderboardResponse>("/superstreak/leaderboard/" + Uri.EscapeDataString(id));
