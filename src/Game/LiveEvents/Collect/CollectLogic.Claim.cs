using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

public sealed partial class CollectLogic
{
    /// <summary>Says once that something is left, then hands it over.</summary>
    public static IEnumerator CoClaimUnclaimedRewards()
    {
        if (!Inventory.Instance!.HasUnclaimedBundlesOfType(BundleSource.CollectEvent))
            yield break;
        if (PopupManager.Instance!.GetPopup<PopupGenericError>() is { } message)
        {
            message.Open("TID_COLLECT_TOKEN_UNCLAIMED_REWARD", "TID_COLLECT_TOKEN_TITLE");
            while (message is { IsAlive: true, IsClosed: false })
                yield return null;
        }

        yield return BundleClaims.CoClaimAll(BundleSource.CollectEvent, "collect_event_unclaimed", static (_, gifts) => BundleClaims.CoShow(gifts));
    }
}
