using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>The next arrival at home brings a postcard.</summary>
    public static bool ShowCrossPromoOnNextMetaOpen
    {
        get => World.Current.Slot<Post>().IsWaiting;
        set => World.Current.Slot<Post>().IsWaiting = value;
    }

    /// <summary>A postcard, or else an offer that waits for the island, opens by itself.</summary>
    [ArrivalStep(420, RestHours = 4)]
    public IEnumerator IslandOffers()
    {
        bool hasPost = ShowCrossPromoOnNextMetaOpen && Hatch.IsOnline;
        ShowCrossPromoOnNextMetaOpen = false;
        if (hasPost && Popups.GetPopup<PopupCrossPromo>() is { } postcard)
        {
            postcard.Open();
            bool isOpen = !postcard.IsClosed;
            yield return postcard.UntilClosed();
            yield return isOpen;
            yield break;
        }

        EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
        yield return null;
        if (Popups.GetPopup<PopupSpecialOffer>() is not { } single || Popups.GetPopup<PopupStepUpOffer>() is not { } chain)
        {
            yield return false;
            yield break;
        }

        single.m_openingReason = "island_offer";
        bool isShown = !single.IsClosed || !chain.IsClosed;
        yield return single.UntilClosed();
        yield return chain.UntilClosed();
        yield return isShown;
    }

    private sealed class Post
    {
        public bool IsWaiting;
    }
}
