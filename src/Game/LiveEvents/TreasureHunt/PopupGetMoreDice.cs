using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Sells dice to who can't wait for the next won level.</summary>
public sealed class PopupGetMoreDice : PopupBase
{
    private const string OpenReason = "treasure_hunt_more_dice_offer";
    private const int Offers = 3;

    private SceneObject m_unboxingMask = null!;
    private OfferProducts? m_goods;
    private CounterHold? m_counters;
    private bool m_isBarNoted;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGetMoreDice>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(1000, spacing: 24);
        made.AddText("Text", "TID_TREASUREHUNT_RULE_DICE", 46, Kit.Brown).Sized(840, 60).GrowingDown();
        for (int i = 0; i < Offers; i++)
            GetMoreDiceOfferButton.AddTo(made, i);
        made.AddTitle("TID_TREASUREHUNT_MORE_DICE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
        popup.m_unboxingMask = made.AddCover("Rewards behind", 0.9f);
    });

    public bool IsSpecialOfferDataValid => m_goods != null;

    private static PopupManager Popups => PopupManager.Instance!;

    private static IslandStatusBar StatusBar => Popups.StatusBar;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor<TreasureHuntOfferPurchase>(this, OnTreasureHuntOfferPurchase);
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        m_isBarNoted = true;
        Popups.ShowStatusBar();
        Popups.BringStatusBarToFront();
        StatusBar.PresetMinimal();
        if (!FirstScreen.IsOnlyLook && (!Till.IsOpen || Till.Products.Count == 0))
            Popups.GetPopup<PopupGenericError>()?.Open("TID_SHOP_ERROR_FETCHING", "TID_TITLE_NETWORK_ERROR", onClose: Close, showCustomerId: true);
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        if (m_isBarNoted)
            StatusBar.PopState();
        m_isBarNoted = false;
    }

    protected override void OnDestroyed()
    {
        LetCountersGo();
        base.OnDestroyed();
    }

    /// <summary>Nobody can roll them any more once the hunt is over, and it may end while this shop is open.</summary>
    private static bool IsOfUse() => EventOffer.CheckRunning(MiniEventManager.Instance is { IsTreasureHuntRunning: true });

    private void OnTreasureHuntOfferPurchase(TreasureHuntOfferPurchase wish)
    {
        if (!IsOpened || m_unboxingMask.ActiveSelf || !IsOfUse() || OfferConfig.Instance is not { } offers || offers.GetCurrentOfferDataV2(wish.offerID) is not { } offer)
            return;
        m_goods = OfferProducts.Find(offer);
        if (m_goods is not { } goods)
            return;
        switch (offer.offerType)
        {
            case OfferConfig.OfferType.GemOffer:
                PopupShop.OfferToBuyGemsIfNecessary("unbox_gem_offer", offer.gemPrice, () =>
                {
                    if (IsOfUse())
                        offers.PurchaseNonIAPOffer(goods.Product, OpenReason, offer, goods.StoreProduct, HoldCounters, OnPurchaseSuccess, LetCountersGo, null, null);
                });
                break;
            case OfferConfig.OfferType.NormalOffer:
                offers.PurchaseNormalOffer(goods.Product, OpenReason, offer, goods.StoreProduct, HoldCounters, null, OnPurchaseSuccess, LetCountersGo, null);
                break;
        }
    }

    private void OnPurchaseSuccess(PlayerStatusResponse? status)
    {
        AudioWrapper.Instance.PostEvent("ui_buygems");
        if (Till.TakeDelivery(m_goods?.Offer.productId) is { } rewards)
        {
            StartRoutine(UnboxRewardThenClose(rewards));
            return;
        }

        LetCountersGo();
        Popups.GetPopup<PopupWait>()?.Close();
        Close();
    }

    /// <summary>The answer to the purchase brings what will fly to them in a moment.</summary>
    private void HoldCounters() => m_counters ??= StatusBar.HoldCounters();

    private void LetCountersGo()
    {
        m_counters?.Dispose();
        m_counters = null;
    }

    /// <summary>The shop stays open.</summary>
    private IEnumerator UnboxRewardThenClose(GachaGiftItem[] rewards)
    {
        StatusBar.PushState();
        try
        {
            yield return Popups.CoUnboxOffer(rewards, m_unboxingMask);
        }
        finally
        {
            LetCountersGo();
            StatusBar.PopState();
        }

        EventManager.SendSimpleEvent(Events.OfferCacheUpdated);
        EventManager.SendSimpleEvent(Events.TreasureHuntUpdated);
    }
}
