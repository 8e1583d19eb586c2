using System.Collections;
using Lumet;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Level;

/// <summary>Gems for who has too few: an offer that runs, or the pack that the shop likes best.</summary>
public sealed partial class PopupOutOfTurns : IShopPurchaseHandler
{
    /// <summary>The status bar has followed the server's last answer.</summary>
    private bool m_hasShownGems;

    public bool IsResponsive => !m_loadingOverlay.ActiveSelf;

    public void ShowLoadingOverlay() => m_loadingOverlay.SetActive(true);

    public void HideLoadingOverlay() => m_loadingOverlay.SetActive(false);

    public void ShowErrorMessage(string message, string title, Action? onDone = null) =>
        PopupManager.Instance?.GetPopup<PopupGenericError>()?.Open(message, title, onClose: () =>
        {
            onDone?.Invoke();
            HideLoadingOverlay();
        });

    /// <summary>Paid is paid: without an answer from the game's server the popup stays, and the gems come with the next one.</summary>
    void IShopPurchaseHandler.OnPurchaseStarted(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct)
    {
        if (!IsResponsive)
            return;
        ShowLoadingOverlay();
        new Sale(storeProduct, "PopupShopOnPurchaseStarted")
        {
            ShowError = ShowErrorMessage,
            Count = (payment, error) => ShopAnalytics.LogPackSale("out_of_turns", payment, storeProduct, product, error, "0"),
            OnGiven = _ =>
            {
                AudioWrapper.Instance.PostEvent("ui_buygems");
                EventManager.SendSimpleEvent(Events.ShopBundlePurchased);
                StartRoutine(UnboxReward(tile, product));
            },
        }.Begin();
    }

    /// <summary>
    /// What was paid for can come with a later answer, also while a message lies above this. Gems that fly in are counted as they arrive.
    /// </summary>
    private void ShowLateGems()
    {
        if (m_hasShownGems || !IsOpened || !IsResponsive || m_unboxingMask.ActiveSelf || PopupManager.Instance?.FrontPopup != this)
            return;
        m_hasShownGems = true;
        StatusBar?.UpdateWithoutAnimation(forceUpdate: true);
    }

    private void ShowPackForDebug()
    {
        m_gemPack.SetActive(true);
        m_shopItem.Setup(
            null, new ShopConfig.IapProductInfo { productId = "gems", name = "TID_ITEM_GEMS", hardCoins = 100 }, "1,99 €", IapProductLabel.None, deactivateParents: false);
    }

    private void UpdateShopItem()
    {
        m_offerBanner.Object.SetActive(false);
        m_gemPack.SetActive(false);
        if (m_isGiveUp || ShopConfig.Instance is not { IapProducts: { Length: > 0 } products })
            return;
        string? wanted = ShopOrderConfig.Instance?.HighlightedProducts.FirstOrDefault();
        if (Array.Find(products, product => product.productId == wanted) is not { } pack)
        {
            Log.Error("productInfo for out of moves IAP not found!");
            return;
        }

        if (Hatch.Services?.Payment?.GetProducts() is not { } catalogue)
            return;
        if (catalogue.FirstOrDefault(product => product.VirtualProductName == pack.productId) is not { } storeProduct)
        {
            Log.Warning("Could not find item in Hatch catalog: " + pack.productId);
            return;
        }

        if (OfferConfig.Instance?.GetOfferForOutOfMoves() != null)
        {
            m_offerBanner.Object.SetActive(true);
            m_offerBanner.MovesOfPass = m_extraTurnsInfo?.turnsCount ?? 0;
            m_offerBanner.Init();
            return;
        }

        m_gemPack.SetActive(true);
        m_shopItem.Setup(null, pack, storeProduct.Price.LocalizedPrice, IapProductLabel.None, deactivateParents: false);
        m_shopItem.SetPurchaseInfo(this, storeProduct);
    }

    /// <summary>The gems are there already; this only shows them. Then the player buys the moves with them.</summary>
    private IEnumerator UnboxReward(ShopItem tile, ShopConfig.IapProductInfo product)
    {
        HideLoadingOverlay();
        m_unboxingMask.SetActive(true);
        var given = Till.TakeDelivery(product.productId);
        var rewards = given?.ToList() ?? RewardUtils.ConvertToGachaGiftItem(product.items ?? []);
        if (given == null && product.hardCoins > 0)
            rewards.Insert(0, new GachaGiftItem { type = Inventory.ItemTypes.HardCoin, count = product.hardCoins });
        var presenter = PopupManager.Instance!.ChestUnboxer;
        if (rewards.Count > 0)
            yield return presenter.CoUnboxRewards([.. rewards], tile.Transform.Position, isChestWithLocks: true, playAudio: true, autoClaim: false, gridMoveY: 0);
        m_unboxingMask.SetActive(false);
        presenter.Cleanup();
        m_gemPack.SetActive(false);
        StatusBar?.UpdateWithoutAnimation(forceUpdate: true);
    }
}
