using System.Collections;
using Lumet;
using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>What follows once the store was paid.</summary>
public sealed partial class PopupShop
{
    private const int FewRewards = 6;
    private const float RoomForMany = 300;

    private void OnWalletSynced(Sale sale, GameRequestError error, PlayerStatusResponse? status)
    {
        error = DebugPanel.FailPurchase(error);
        ShopAnalytics.LogPackSale(
            m_shopEntryPoint, sale.Payment, sale.StoreProduct, sale.Product, error, $"{(m_moreOffersButton.Object.ActiveSelf ? 1 : 2)}.{sale.Tile.ShopPosition}");
        if (error == GameRequestError.NoError)
        {
            m_purchaseCompleted = true;
            GameManager.Instance!.WasInGamePurchase = GameManager.Instance.IsInGame;
            Log.Info("Purchase Complete: " + status?.iapProduct);
            StartRoutine(UnboxRewardThenClose(sale));
            AudioWrapper.Instance.PostEvent("ui_buygems");
            EventManager.SendSimpleEvent(Events.ShopBundlePurchased);
            return;
        }

        Log.Error("Purchase succeeded, but PlayerStatus failed: " + error);
        ShowErrorMessage("TID_PURCHASE_OK_STATUS_FAILED_DESCRIPTION", "TID_PURCHASE_OK_STATUS_FAILED_TITLE", Close);
    }

    private IEnumerator UnboxRewardThenClose(Sale sale)
    {
        m_loadingOverlay.SetActive(false);
        m_unboxingMask.SetActive(true);
        var popups = PopupManager.Instance!;
        popups.ShowCounters();
        var presenter = popups.ChestUnboxer;
        if (FindRewards(sale.Product) is { Length: > 0 } rewards)
        {
            yield return presenter.CoUnboxRewards(
                rewards, sale.Tile.Transform.Position, isChestWithLocks: true, playAudio: true, autoClaim: false,
                gridMoveY: rewards.Length > FewRewards ? RoomForMany : 0);
        }

        m_unboxingMask.SetActive(false);
        presenter.Cleanup();
        Close();
    }

    /// <summary>What the server says that it gave: it chose the outfits, and may have replaced them. Without a word of it, what the product holds.</summary>
    private GachaGiftItem[] FindRewards(ShopConfig.IapProductInfo product)
    {
        if (Till.TakeDelivery(product.productId) is { } given)
            return given;
        var rewards = RewardUtils.ConvertToGachaGiftItem((product.items ?? []).Where(static item => item.type != Inventory.ItemTypes.Outfit || item.stringId.Length > 0));
        if (GetGemCountForProduct(product) is > 0 and var gems)
            rewards.Insert(0, new GachaGiftItem { type = Inventory.ItemTypes.HardCoin, count = gems });
        return [.. rewards];
    }

    private sealed record Sale(ShopItem Tile, ShopConfig.IapProductInfo Product, Billing.Product StoreProduct, Billing.PurchaseInfo Payment);
}
