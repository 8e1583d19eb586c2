using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class CollectLogic
{
    public static IEnumerator CoClaimUnclaimedRewards() =>
        BundleClaims.CoClaimLeftOver(BundleSource.CollectEvent, "TID_COLLECT_TOKEN_TITLE", "collect_event_unclaimed");
}
