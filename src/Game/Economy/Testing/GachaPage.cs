/*
 * Fills a debug page with buttons that choose the next chest's gift, buy and use up keys, and open
 * many chests at once. An opening goes from the switched input to Pay, which works out the price
 * of the whole count and either calls Open or hands it to a popup as the next step. Open starts
 * CoDebugOpenGacha, which requests the chests one by one, gathers their gifts and shows them in a
 * single unboxing. Inventory and PopupManager must exist when they are used, while a missing
 * GameClient is allowed for.
 */
using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Chooses what the next chest holds, deals in keys, and opens many chests in a row.</summary>
internal sealed class GachaPage(DebugPanel panel, SceneObject page)
{
    /// <summary>
    /// Stands in the count field at first, and is used again when the typed text isn't a whole
    /// number.
    /// </summary>
    private const int UsualCount = 50;

    private static readonly (string Name, GiftItemConfig Gift)[] s_gifts =
    [
        ("Unlimited Lives 1h", Gift(ItemTypes.UnlimitedLives, 1)), ("HardCoins 20", Gift(ItemTypes.HardCoin, 20)),
        ("ExtraMoves", Gift(ItemTypes.LevelBoundInventoryItem, 3, LevelBoundInventoryItem.LevelBoundItemTypes.ExtraMoves)),
        ("Bomb ingame", Gift(ItemTypes.BoosterHulvar, 1)), ("PreGame All", Gift(ItemTypes.PreGameBoosterPyrraVexelThudra, 1)),
    ];

    private static Inventory Inventory => Inventory.Instance!;

    public void Build()
    {
        foreach (var (name, gift) in s_gifts)
            panel.AddButton(page, "Next Gacha " + name, () => GameClient.Instance?.DebugSetNextGachaReward(gift, static (error, _) => LogFailure("Failed to set next gacha gift! ", error)));
        Right("Buy Gacha Token", static () => Buy(ItemTypes.GachaToken));
        Right("Buy Gacha Token Good", static () => Buy(ItemTypes.GachaTokenGood));
        Right("Consume All Gacha Tokens", static () =>
        {
            // The array is filled before the first key is used up, because each operation may
            // change the collection that the items come from.
            foreach (var item in ((ItemTypes[])[ItemTypes.GachaToken, ItemTypes.GachaTokenGood]).SelectMany(Inventory.GetItemsByType).ToArray())
                Inventory.ApplyOperation(new Inventory.OperationUse(item, item.count));
        });
        Right("Reset Free Gacha Timer", static () =>
        {
            GameClient.Instance?.ResetFreeGachaTimer(static (error, _) => LogFailure("Failed to reset free gacha timer! ", error));
            GameClient.Instance?.PlayerStatus(false, "DebugResetFreeGacha");
        });
        foreach (var type in (ItemTypes[])[ItemTypes.GachaToken, ItemTypes.GachaTokenGood, ItemTypes.GachaTokenHelp])
            AddDebugOpenGachaButton(type);
    }

    /// <summary>The switch shows the same things as one.</summary>
    private void AddDebugOpenGachaButton(ItemTypes type) =>
        panel.AddSwitchedInput(page, type.ToString(), UsualCount.ToString(CultureInfo.InvariantCulture), (text, isMerged) =>
            Pay(type, int.TryParse(text, CultureInfo.InvariantCulture, out int typed) ? typed : UsualCount, isMerged));

    /// <summary>
    /// A type without a price, or with a price in something other than gems or bird coins, ends
    /// here without opening anything.
    /// </summary>
    private static void Pay(ItemTypes type, int count, bool isMerged)
    {
        if (GameConfig.GetGachaPrice(type) is not { } price)
            return;
        // The price is for one chest: at 40 each, 50 chests need 2000.
        int needed = price.count * count;
        if (price.coinsType == ItemTypes.HardCoin)
        {
            PopupShop.OfferToBuyGemsIfNecessary("unbox_gacha", needed, Open);
            return;
        }

        if (price.coinsType != ItemTypes.BirdCoin)
            return;
        // Zero or less means that the coins suffice. Otherwise the gems are rounded up so that
        // they cover the gap: if a gem were worth 100 coins, 250 missing coins would cost 3 gems.
        int missing = needed - Inventory.GetBirdCoins();
        if (missing <= 0)
            Open();
        else
            PopupManager.Instance!.GetPopup<PopupBuyCoinsWithGems>()?.Open("gacha", missing, (int)Math.Ceiling((float)missing / GameConfig.BirdCoinsPerGems), Open, null);

        void Open() => PopupManager.Instance!.StartRoutine(CoDebugOpenGacha(type, count, isMerged));
    }

    private static IEnumerator CoDebugOpenGacha(ItemTypes type, int count, bool filter)
    {
        var unboxer = PopupManager.Instance!.ChestUnboxer;
        unboxer.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
        List<GachaGiftItem> gifts = [];
        // The client is looked up again before each chest. If it is gone, the loop ends early and
        // the gifts gathered so far are still shown.
        for (int i = 0; i < count && GameClient.Instance is { } client; i++)
        {
            // Each request has a flag of its own, and the loop below waits a frame at a time until
            // it is set, so no two requests are under way together.
            bool isAnswered = false;
            client.ConsumeGachaToken(true, type, (error, answer) =>
            {
                // Set before the error is looked at, so a failed request lets the loop go on and
                // merely adds no gifts.
                isAnswered = true;
                if (error == GameRequestError.NoError)
                    gifts.AddRange(answer?.giftItems ?? []);
            });
            while (!isAnswered)
                yield return null;
        }

        // Runs once on the gifts of all the chests, after the last answer, so it can join things
        // that came from different chests.
        if (filter)
            gifts = DreamLogic.FilterRewards(gifts);
        yield return unboxer.CoUnboxRewardsFast([.. gifts], isChestWithLocks: true, playAudio: true, autoClaim: false);
        // The counterpart of PrepareForUnboxing, reached only after the unboxing has run to its
        // end.
        unboxer.Cleanup();
    }

    /// <summary>
    /// Does nothing when the type has no price or the inventory lists no item of it, as the
    /// operation needs both.
    /// </summary>
    private static void Buy(ItemTypes type)
    {
        if (GameConfig.GetGachaPrice(type) is { } price && Inventory.GetItemsByType(type).FirstOrDefault() is { } item)
            Inventory.ApplyOperation(new Inventory.OperationBuy(item, price.count, 1, price.coinsType));
    }

    /// <summary>
    /// The callbacks come here after a success too, which logs nothing.
    /// </summary>
    private static void LogFailure(string what, GameRequestError error)
    {
        if (error != GameRequestError.NoError)
            Log.Error(what + error);
    }

    /// <summary>
    /// Equal min and max leave no range, so the gift is for exactly this count.
    /// </summary>
    private static GiftItemConfig Gift(ItemTypes type, int count, LevelBoundInventoryItem.LevelBoundItemTypes levelBound = default) =>
        new() { giftItemId = "debug", type = type, levelBoundType = levelBound, min = count, max = count };

    private void Right(string label, Action action) => panel.AddButton(page, label, action, isLeftColumn: false);
}
