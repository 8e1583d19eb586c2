/*
 * Sends the dive's requests: the claims for both kinds of chest, and a tester's jump to another
 * place. Each method hands EnqueueWhenLoggedIn a factory, so the request object is made when the
 * queue calls for it, and the handler gets an error value with an answer that may be null.
 */
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    /// <summary>
    /// The popup passes the chest's level number from GetUnclaimChest, not its place in the array:
    /// 5 for the second of [2, 5, 10].
    /// </summary>
    public void HatchlingDiveClaimSmallChest(int chestIndex, Action<GameRequestError, HatchlingDiveClaimChestResponse?> handler) => EnqueueWhenLoggedIn(() => new RequestClaimSmallChest(chestIndex), handler);

    public void HatchlingDiveClaimGrandChest(Action<GameRequestError, HatchlingDiveClaimChestResponse?> handler) => EnqueueWhenLoggedIn(static () => new RequestClaimGrandChest(), handler);

    /// <summary>For testers: so many levels are won, and the chests behind them closed again.</summary>
    public void DebugSetDivePlace(int progress, Action<GameRequestError, PlayerStatusResponse?> handler) => EnqueueWhenLoggedIn(() => new RequestSetDivePlace(progress), handler);
}

internal sealed class RequestClaimSmallChest(int chestIndex) : ClaimRequest<HatchlingDiveClaimChestResponse>($"/hatchlingdive/smallchest/claim?chestIndex={chestIndex}", "HatchlingDiveClaimSmallChest");

internal sealed class RequestClaimGrandChest() : ClaimRequest<HatchlingDiveClaimChestResponse>("/hatchlingdive/grandchest/claim", "HatchlingDiveClaimGrandChest");

internal sealed class RequestSetDivePlace(int progress) : PayloadRequest<PlayerStatusResponse>($"/dev/dive?progress={progress}", "DebugSetDivePlace");
