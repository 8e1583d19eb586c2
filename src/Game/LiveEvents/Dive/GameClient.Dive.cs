using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void HatchlingDiveClaimSmallChest(int chestIndex, Action<GameRequestError, HatchlingDiveClaimChestResponse?> handler) => EnqueueWhenLoggedIn(() => new RequestClaimSmallChest(chestIndex), handler);

    public void HatchlingDiveClaimGrandChest(Action<GameRequestError, HatchlingDiveClaimChestResponse?> handler) => EnqueueWhenLoggedIn(static () => new RequestClaimGrandChest(), handler);
}

internal sealed class RequestClaimSmallChest(int chestIndex) : PayloadRequest<HatchlingDiveClaimChestResponse>($"/hatchlingdive/smallchest/claim?chestIndex={chestIndex}", "HatchlingDiveClaimSmallChest");

internal sealed class RequestClaimGrandChest() : PayloadRequest<HatchlingDiveClaimChestResponse>("/hatchlingdive/grandchest/claim", "HatchlingDiveClaimGrandChest");
