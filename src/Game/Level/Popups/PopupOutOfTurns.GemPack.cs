using System.Collections;
using Lumet;
using Plumora.Board;
using Plumora.Game.Debug;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Level;

/// <summary>Gems for who has too few: an offer that runs, or the pack that the shop likes best.</summary>
public sealed partial class PopupOutOfTurns : IShopPurchaseHandler
{
    public bool IsResponsive => !m_loadingOverlay.ActiveSelf;

    public void ShowLoadingOverlay() => m_loadingOverlay.SetActive(true);

    public void HideLoadingOverlay() => m_loadingOverlay.SetActive(false);

    public void ShowErrorMessage(string message, string title, Action? onDone = null) =>
        PopupManager.Instance?.GetPopup<PopupGenericError>()?.Open(message, title, onClose: () =>
        {
            onDone?.Invoke();
            HideLoadingOverlay();
        });

    void IShopPurchaseHandler.OnPurchaseStarted(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct) =>
        StartRoutine(CoOnPurchaseStarted(tile, product, storeProduct));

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

    private IEnumerator CoOnPurchaseStarted(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct)
    {
        if (!IsResponsive)
            yield break;
        ShowLoadingOverlay();
        ShopAnalytics.LogFacebookCheckoutStarted();
        Billing.PurchaseInfo? payment = null;
        Billing.ErrorCode? refusal = null;
        Till.Purchase(storeProduct, paid => payment = paid, (code, failed) => (payment, refusal) = (failed, code));
        while (payment == null)
            yield return null;
        if (refusal is { } code)
        {
            if (code != Billing.ErrorCode.ErrorOperationCanceled)
            {
                Log.Error("Failed to complete purchase with error: " + code);
                ShopAnalytics.IAPFailure(code.ToString(), payment);
            }

            ShowErrorMessage("TID_PURCHASE_CANCEL_DESCRIPTION", "TID_PURCHASE_CANCEL_TITLE");
            yield break;
        }

        yield return CoTakeOverGems(tile, product, storeProduct, payment);
    }

    /// <summary>Paid is paid: without an answer from the game's server the popup stays, and asks once more after it has said so.</summary>
    private IEnumerator CoTakeOverGems(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct, Billing.PurchaseInfo payment)
    {
        const int Attempts = 2;
        for (int attempt = 1; attempt <= Attempts; attempt++)
        {
            ShowLoadingOverlay();
            (GameRequestError Error, PlayerStatusResponse? Status)? answer = null;
            if (GameClient.Instance is { } client)
                client.PlayerStatus((error, status) => answer = (DebugPanel.FailPurchase(error), status), checkWallet: true, "PopupShopOnPurchaseStarted");
            else
                answer = (GameRequestError.HttpError, null);
            while (answer == null)
                yield return null;
            if (attempt == 1)
                ShopAnalytics.LogPackSale("out_of_turns", payment, storeProduct, product, answer.Value.Error, "0");
            if (answer.Value.Error == GameRequestError.NoError)
            {
                if (LevelManager.Instance != null)
                    Game?.WasInGamePurchase = true;
                Log.Info("Purchase Complete: " + answer.Value.Status?.iapProduct);
                AudioWrapper.Instance.PostEvent("ui_buygems");
                EventManager.SendSimpleEvent(Events.ShopBundlePurchased);
                yield return UnboxReward(tile, product);
                yield break;
            }

            Log.Error("Purchase succeeded, but PlayerStatus failed: " + answer.Value.Error);
            bool isRead = false;
            ShowErrorMessage("TID_PURCHASE_OK_STATUS_FAILED_DESCRIPTION", "TID_PURCHASE_OK_STATUS_FAILED_TITLE", () => isRead = true);
            while (!isRead)
                yield return null;
        }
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
