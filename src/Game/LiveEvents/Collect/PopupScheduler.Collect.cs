using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    private const string KeyCastleExplained = "CollectInfoStart";

    /// <summary>
    /// Chests of a castle that is gone by now. Those of the one that still stands wait until the player looks at it: only there it is
    /// seen to rise.
    /// </summary>
    [ArrivalStep(100)]
    public IEnumerator SandCastleEnd()
    {
        int waiting = Inventory.Instance!.GetUnclaimedBundlesOfType(BundleSource.CollectEvent).Count;
        bool isStanding = CollectLogic.Running is { } logic && waiting <= logic.CurrentTier + logic.BonusTier;
        if (waiting == 0 || isStanding)
        {
            yield return false;
            yield break;
        }

        yield return BundleClaims.CoClaimLeftOver(BundleSource.CollectEvent, "TID_COLLECT_TOKEN_TITLE", "collect_event_unclaimed");
        yield return true;
    }

    /// <summary>What the sand is for, once for each castle. Who comes home with the first of it needs to know all the more.</summary>
    [ArrivalStep(340, RestHours = 24)]
    public IEnumerator CollectEvent()
    {
        if (CollectLogic.Running is not { Info.startTime: var start } || UserPrefs.Instance is not { } prefs || prefs.GetLong(KeyCastleExplained) == start
            || Popups.GetPopup<PopupCollectTokenInfo>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        prefs.SetLong(KeyCastleExplained, start);
        popup.Open();
        yield return popup.UntilClosed();
        yield return true;
    }
}
