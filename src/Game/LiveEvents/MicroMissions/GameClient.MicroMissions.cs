using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void MicroMissionClaimReward(Action<GameRequestError, MicroMissionClaimResponse?> handler) => EnqueueWhenLoggedIn(static () => new RequestClaimMicroMission(), handler);
}

internal sealed class RequestClaimMicroMission() : ClaimRequest<MicroMissionClaimResponse>("/event/micromission/claim", "MicroMissionClaim");
