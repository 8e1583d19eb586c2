using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void StartDream(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestStartDream(), WithStatus(handler));

    public void ClaimDreamRewards(Action<GameRequestError, GachaTokenConsumeResponse?> handler) => SendNow(new RequestClaimDream(), WithStatus(handler));

    public void GiveUpDream(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestGiveUpDream(), WithStatus(handler));
}

internal sealed class RequestStartDream() : PayloadRequest<PlayerStatusResponse>("/event/tower/start", "StartDream");

internal sealed class RequestClaimDream() : ClaimRequest<GachaTokenConsumeResponse>("/event/tower/claim", "ClaimDream");

internal sealed class RequestGiveUpDream() : PayloadRequest<PlayerStatusResponse>("/event/tower/giveup", "GiveUpDream");
