using System.Collections;
using System.Globalization;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed partial class TreasureHuntLogic
{
    /// <summary>What ended hunts have left: each is shown with the place that it was won for.</summary>
    public static IEnumerator IE_ClaimRewardOnTreasureHuntEnded() =>
        BundleClaims.CoClaimAll(BundleSource.TreasureHunt, "treasure_hunt_after_ended", CoShowEnd);

    private static IEnumerator CoShowEnd(ItemBundle bundle, GachaGiftItem[] gifts)
    {
        GameAnalytics.TreasureHuntAction("event_ended", Read("start"), Read("unusedDice").ToString(CultureInfo.InvariantCulture));
        if (PopupManager.Instance!.GetPopup<PopupTreasureHuntEnded>() is not { } popup)
            yield break;
        popup.UpdateModel((int)Read("rank"), gifts);
        popup.Open();
        yield return popup.UntilClosed();

        long Read(string name) => bundle.sourceData.TryGetValue(name, out var value) && value.TryGetInt64(out long read) ? read : 0;
    }
}
