using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Economy;

/// <summary>Rewards that wait for the player: from an event that has ended, for coming back, for today.</summary>
public static class BundleClaims
{
    /// <summary>The player owns what is in it from here on; the server hears of it. Answers what to show.</summary>
    /// <param name="origin">The reason under which each item is counted; none for bundles that were counted before.</param>
    public static GachaGiftItem[] Claim(ItemBundle bundle, string? origin)
    {
        GameAnalytics.ClaimBundle(bundle.id, bundle.source.ToString());
        if (origin != null)
        {
            GameAnalytics.LogRewards(bundle.items, origin);
        }

        // Claiming may change what is in it, so what is shown are copies.
        GachaGiftItem[] gifts = [.. bundle.items.Select(static gift => gift.Clone())];
        Inventory.Instance!.ApplyOperation(new Inventory.OperationClaimBundle(bundle.id));
        GameClient.Instance?.PlayerStatus(true, "BundleClaimed");
        return gifts;
    }

    /// <summary>
    /// All bundles of one source, one after another: claimed, then shown in the event's own way. The counters wait until each of them
    /// has been seen.
    /// </summary>
    public static IEnumerator CoClaimAll(BundleSource source, string origin, Func<ItemBundle, GachaGiftItem[], IEnumerator> show)
    {
        while (Inventory.Instance?.GetFirstUnclaimedBundleOfType(source) is { } bundle)
        {
            using (PopupManager.Instance!.StatusBar.HoldCounters())
                yield return show(bundle, Claim(bundle, origin));
        }
    }

    /// <summary>The event that has left them is over: says so once, then hands them over.</summary>
    public static IEnumerator CoClaimLeftOver(BundleSource source, string titleId, string origin)
    {
        if (PopupManager.Instance!.GetPopup<PopupGenericError>() is { } message)
        {
            message.Open("TID_COLLECT_TOKEN_UNCLAIMED_REWARD", titleId);
            yield return message.UntilClosed();
        }

        yield return CoClaimAll(source, origin, static (_, gifts) => CoShow(gifts));
    }

    /// <summary>Out of a chest in the middle of the screen, then off to where they belong.</summary>
    public static IEnumerator CoShow(GachaGiftItem[] gifts, string? chestSkin = null)
    {
        var presenter = PopupManager.Instance!.ChestUnboxer;
        presenter.PrepareForUnboxing(chestSkin, ChestUnboxer.ChestSkeleton.Main);
        try
        {
            yield return presenter.CoGrantRewards(gifts, radial: false);
        }
        finally
        {
            presenter.Cleanup();
        }
    }
}
