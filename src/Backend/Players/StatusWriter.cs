using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Players;

/// <summary>Tells a game all that the server knows of its player: what is missing here, the game deletes.</summary>
internal sealed class StatusWriter(Visit visit, RequestPlayerStatus.RequestData? data, HashSet<string> known)
{
    /// <summary>The lesson of the first level has been seen by everybody who has won it.</summary>
    private const long IntroViewed = 1;

    /// <summary>Twice as many as a player does in weeks without a connection.</summary>
    private const int MostApplied = 100_000;

    public void Fill(PlayerStatusResponse status)
    {
        var file = visit.File;
        status.playerId = visit.PlayerId;
        status.statusNumber = file.statusNumber;
        // Each device counts its own.
        status.heardPayload = data?.payloadNumber ?? file.seenPayload;
        status.appliedOperations = [.. FindApplied()];
        status.lastLevelIndex = file.lastLevelIndex;
        status.snLevelIndex = file.snLevelIndex;
        status.islandTutorialProgress = file.islandTutorialProgress | (file.lastLevelIndex > 0 ? IntroViewed : 0);
        status.inventoryList = [.. visit.Player.Items];
        status.unlimitedLivesEnd = file.unlimitedLivesEnd;
        status.unlimitedItems = file.unlimitedItems;
        status.levelAttempts = file.levelAttempts;
        status.timestamp = visit.NowMs;
        status.nameSeed = file.nameSeed;
        status.imageSeed = file.imageSeed;
        status.paymentProvider = data?.paymentProvider ?? "";
        status.rewards = TellRewards();
        status.playerVersion = file.playerVersion;
        visit.Player.Bundles.ForEach(visit.Rewards.Settle);
        status.itemBundles = visit.Player.Bundles;
        status.purchasedShopProducts = [.. file.purchasedShopProducts];
        status.DLMC_LastSetLevelPassRate = file.levelPassRate;
        status.RS_CurrentSagaLevelReliefThreshold = KnownOrUsual(file.sagaReliefThreshold);
        status.RS_CurrentEventLevelReliefThreshold = KnownOrUsual(file.eventReliefThreshold);
        status.UA_TotalWinCount = file.wins;
        status.UA_TotalLoseCount = file.losses;
        status.UA_TotalPurchaseCount = file.purchases;
        status.UA_TotalReviveCount = file.revives;
        foreach (var host in visit.Hosts)
            host.Tell(visit, status);
    }

    /// <summary>The game reports one after the first try at a level. Who was stuck before it did so is helped all the same.</summary>
    private static int KnownOrUsual(int threshold) => threshold == -1 ? ReliefSystemManager.FallbackThreshold : threshold;

    /// <summary>An answer can get lost, so each is told until the game names a status that is as new. The game adds them up, so no longer.</summary>
    private ProductRewards[] TellRewards()
    {
        var told = visit.File.toldRewards;
        told.RemoveAll(entry => entry.statusNumber <= data?.statusNumber);
        told.AddRange(visit.ProductRewards.Select(granted => new PlayerFile.ToldRewards { statusNumber = visit.File.statusNumber, rewards = granted }));
        return [.. told.Select(static entry => entry.rewards)];
    }

    /// <summary>All that the game may still have in its log: requests can overtake each other, and answers get lost.</summary>
    private HashSet<string> FindApplied()
    {
        if (data != null)
        {
            known.UnionWith(visit.Transaction.List(
                "SELECT id FROM operations WHERE player = $1 AND status > $2 ORDER BY status DESC LIMIT $3",
                static row => row.GetString(0), visit.PlayerId, data.statusNumber, MostApplied));
        }

        return known;
    }
}
