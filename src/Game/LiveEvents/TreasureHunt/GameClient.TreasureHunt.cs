/*
 * Sends the treasure hunt's requests and passes each answer to the caller's handler. The
 * leaderboard and the road refresh go out through SendNow, while the chest requests go through
 * EnqueueWhenLoggedIn, which takes a factory, so the request object is made only when that factory
 * is called. The small request classes bind each call to its path, name and answer type.
 */
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void GetTreasureHuntLeaderboard(string leaderboardID, Action<GameRequestError, TreasureHuntLeaderboardResponse?> handler) => SendNow(new RequestGetTreasureHuntLeaderboard(leaderboardID), handler);

    /// <summary>
    /// This handler is wrapped by WithStatus first; the others here are passed on as they are.
    /// </summary>
    public void TreasureHuntRefreshRoad(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestRefreshTreasureHuntRoad(), WithStatus(handler));

    public void TreasureHuntClaimChest(Action<GameRequestError, TreasureHuntClaimChestResponse?> handler) => EnqueueWhenLoggedIn(static () => new RequestClaimTreasureHuntChest(), handler);

    public void TreasureHuntOpenChestWithGem(Action<GameRequestError, TreasureHuntClaimChestResponse?> handler) => EnqueueWhenLoggedIn(static () => new RequestOpenTreasureHuntChestUsingGem(), handler);

    /// <summary>For testers: nobody waits for hours to see what is in it.</summary>
    public void DebugUnlockTreasureChest(Action<GameRequestError, PlayerStatusResponse?> handler) => EnqueueWhenLoggedIn(static () => new RequestUnlockTreasureChest(), handler);
}

/// <summary>
/// The id becomes part of the query and has to be escaped: "made up" travels as "made%20up".
/// </summary>
internal sealed class RequestGetTreasureHuntLeaderboard(string id) : PlainRequest<TreasureHuntLeaderboardResponse>("/event/treasurehunt/getleaderboard?leaderboardID=" + Uri.EscapeDataString(id));

internal sealed class RequestRefreshTreasureHuntRoad() : PayloadRequest<PlayerStatusResponse>("/event/treasurehunt/refreshroad", "TreasureHuntRefreshRoad");

/// <summary>
/// Shares its base and answer type with the request that opens by gem; only path and name tell the
/// two apart.
/// </summary>
internal sealed class RequestClaimTreasureHuntChest() : ClaimRequest<TreasureHuntClaimChestResponse>("/event/treasurehunt/open", "TreasureHuntClaimChest");

internal sealed class RequestOpenTreasureHuntChestUsingGem() : ClaimRequest<TreasureHuntClaimChestResponse>("/event/treasurehunt/openwithgem", "TreasureHuntOpenChestWithGem");

internal sealed class RequestUnlockTreasureChest() : PayloadRequest<PlayerStatusResponse>("/dev/treasurehunt/unlock", "DebugUnlockTreasureChest");
