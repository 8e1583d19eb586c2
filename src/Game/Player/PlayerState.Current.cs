using Plumora.Engine;
using Plumora.Game.Level;
using srv;

namespace Plumora.Game.Player;

public static partial class PlayerState
{
    /// <summary>The records of whoever plays in this thread's world.</summary>
    public static PlayerRecords Current => World.Current.Slot<Playing>().Player;

    /// <summary>
    /// The server's answer takes the place of all records. Then the operations that it hasn't seen happen again on top, so that
    /// nothing done since the request is lost or counts twice.
    /// </summary>
    public static void TakeOver(PlayerStatusResponse status, ISet<string> sentOperationIds)
    {
        if (Inventory.Instance is not { } inventory || GameProgress.Instance is not { } progress)
            throw new InvalidOperationException("Nobody plays yet.");
        inventory.SetUnclaimedBundles(status.itemBundles);
        inventory.SetDailyRewardData(status.dailyReward);
        inventory.PurchasedShopProducts = status.purchasedShopProducts;
        inventory.LastStatus = LastStatus.Of(status);
        progress.UpdateFromData(status);
        Current.TakeOver(status);
        inventory.UpdateFromData(status.Inventory, sentOperationIds);
        // In the same save as the belongings that it speaks of.
        if (status.statusNumber > 0)
            progress.SetStatusNumber(status.statusNumber);
        // A bundle may just have been claimed again.
        progress.SetUnclaimedPeakLeagueIds();
        Current.ForEachKeeper(static (keeper, player) => keeper.Follow(player));
        DynamicLevelMoveCountManager.Instance?.UpdateFromData(status);
        ReliefSystemManager.Instance?.UpdateFromData(status);
    }

    private sealed class Playing
    {
        public readonly PlayerRecords Player = new()
        {
            Config = () => GameConfig.Data,
            LastLevelIndex = () => GameProgress.Instance?.LastLevelIndex ?? 0,
            Now = () => GameProgress.Instance?.ServerUtcNow ?? World.Current.Time.UtcNow,
        };
    }
}
