using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>An offer that waits for the island opens by itself.</summary>
    public IEnumerator IslandOffers()
    {
        EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
        yield return null;
        if (Popups.GetPopup<PopupSpecialOffer>() is not { } single || Popups.GetPopup<PopupStepUpOffer>() is not { } chain)
        {
            yield return false;
            yield break;
        }

        single.m_openingReason = "island_offer";
        bool isShown = !single.IsClosed || !chain.IsClosed;
        yield return WaitForClosed(single);
        yield return WaitForClosed(chain);
        yield return isShown;
    }
}
