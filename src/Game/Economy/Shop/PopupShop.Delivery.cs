using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>What follows once the store was paid.</summary>
public sealed partial class PopupShop
{
    private const int FewRewards = 6;
    private const float RoomForMany = 300;

    private void Deliver(ShopItem tile, ShopConfig.IapProductInfo product)
    {
        m_purchaseCompleted = true;
        StartRoutine(UnboxRewardThenClose(tile, product));
        AudioWrapper.Instance.PostEvent("ui_buygems");
        EventManager.SendSimpleEvent(Events.ShopBundlePurchased);
    }

    private IEnumerator UnboxRewardThenClose(ShopItem tile, ShopConfig.IapProductInfo product)
    {
        m_loadingOverlay.SetActive(false);
        m_unboxingMask.SetActive(true);
        var popups = PopupManager.Instance!;
        popups.ShowCounters();
        var presenter = popups.ChestUnboxer;
        if (FindRewards(product) is { Length: > 0 } rewards)
        {
            yield return presenter.CoUnboxRewards(
                rewards, tile.Transform.Position, isChestWithLocks: true, playAudio: true, autoClaim: false,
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
}
