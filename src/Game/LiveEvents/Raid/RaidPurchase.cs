/*
 * Takes a purchase from the check of the tokens through the server's answer to the unpacking of
 * the reward. Start either buys at once or sends the player to the gem popup, which gets Buy as
 * its callback. Buy runs as a single claim; on an answer it logs the purchase and plays the
 * reward, on a refusal it tells the presenter.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Buys in the raid's shop: one thing at a time, and what it brings is shown before the next one.</summary>
public sealed class RaidPurchase(Component screen)
{
    private const string Action = "buy_raid_shop_item";

    private readonly RewardClaim m_claim = new(screen);

    private static ChestUnboxer Presenter => PopupManager.Instance!.ChestUnboxer;

    /// <summary>Missing tokens are offered for gems first.</summary>
    public void Start(RaidShopData data, int count, Action? shown = null)
    {
        // One claim at a time: a second tap during a purchase is dropped. The code below counts on
        // a running raid.
        if (m_claim.IsRunning || !EventOffer.CheckRunning(RaidLogic.Running != null))
            return;
        // A price of 30 and a count of 3 make 90; with 70 tokens in hand the popup is opened for
        // the missing 20.
        int total = data.raidShopItemResponse.price * count;
        // It may be paid already.
        if (RaidWishes.IsOpen(data.dataIndex) || RaidLogic.Running!.HasEnoughRaidToken(total))
            Buy(data, count, total, shown);
        else
            PopupManager.Instance!.GetPopup<PopupBuyRaidTokenWithGems>()?.Open(total - RaidLogic.Running!.RaidTokenInventory, () => Buy(data, count, total, shown));
    }

    private void Buy(RaidShopData data, int count, int total, Action? shown) => m_claim.Start<BuyRaidShopItemResponse>(
        answer =>
        {
            // The presenter is made ready before the request goes out, so it is there for an
            // answer or a refusal.
            Presenter.PrepareForUnboxingNoChest();
            GameClient.Instance!.BuyRaidShopItem(answer, data.dataIndex, count);
        },
        response =>
        {
            Tell(data, count, total);
            return CoUnboxReward(response.giftItems, shown);
        },
        static () => Presenter.Refuse());

    private static void Tell(RaidShopData data, int count, int total)
    {
        var item = data.raidShopItemResponse;
        // Just one of the two names the goods: the bucket for a chest, else the type of the first
        // reward, which is null if there is none.
        string? type = item.bucketID.Length == 0 ? item.reward.FirstOrDefault()?.type.ToString() : null;
        string? bucket = item.bucketID.Length == 0 ? null : item.bucketID;
        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.RaidToken, amountCur = total, amountItem = count, action = Action, actionSub1 = bucket ?? type,
        });
        GameAnalytics.RaidShopPurchase(data.dataIndex, count, type, bucket);
    }

    private static IEnumerator CoUnboxReward(GachaGiftItem[] rewards, Action? shown)
    {
        GameAnalytics.LogRewards(rewards, "raid_shop");
        try
        {
            yield return Presenter.CoOpen(rewards);
        }
        finally
        {
            // Sent even if the unpacking breaks off, so listeners still learn of the purchase. The
            // shown callback runs only after it has ended normally.
            EventManager.SendSimpleEvent(Events.RaidShopItemPurchased);
        }

        shown?.Invoke();
    }
}
