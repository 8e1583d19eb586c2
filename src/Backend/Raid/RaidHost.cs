using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Raid;

/// <summary>Lays out the road, and sells what its tokens buy. The game's own operations lead along the road and bring the tokens.</summary>
internal sealed class RaidHost : EventHost<RaidHost.Kept>
{
    private const string Sender = "raid";
    private const string TokensForGems = "raid_token";

    /// <summary>Far more than a level holds.</summary>
    private const int MostOfLevel = 200;

    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.RaidEvent;

    public override void AddCalls(CallBook calls) =>
        calls.Add("/event/raid/buyshopitem", static (visit, call) => Buy(visit, call.Number("index"), call.Number("count"), call.Body<Wish>().wish));

    /// <summary>Tokens are counted by the raid. Between two raids they wait.</summary>
    public override bool Take(Visit visit, GachaGiftItem gift)
    {
        if (gift.type != Inventory.ItemTypes.RaidToken)
            return false;
        if (Find(visit) is { } info)
            info.raidTokenInventory += gift.count;
        else
            visit.Own<Kept>().waitingTokens += gift.count;
        return true;
    }

    /// <summary>Tokens come right behind what brings them: a won level, or gems.</summary>
    public override bool Allows(Visit visit, Inventory.OperationBase operation) =>
        operation is Inventory.OperationUpdateRaidProgress || (operation is Inventory.OperationUpdateRaidToken { tokenAmount: >= 0 } won && won.tokenAmount <= visit.Own<Kept>().tokensOnTheWay);

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        var kept = visit.Own<Kept>();
        switch (operation)
        {
            case Inventory.OperationLevel level:
                kept.tokensOnTheWay = level.isComplete ? MostOfLevel : 0;
                break;
            case Inventory.OperationWithdrawMoney { itemType: Inventory.ItemTypes.HardCoin, description: TokensForGems } payment:
                kept.tokensOnTheWay = (long)payment.count * Math.Max(kept.info?.raidTokenPerGems ?? Config(visit)?.raidTokenPerGems ?? 0, 1);
                break;
            case Inventory.OperationUpdateRaidToken won:
                kept.tokensOnTheWay = 0;
                // A level may end after its raid, and the server may have closed that before it hears of the win.
                if (kept.info == null)
                    kept.waitingTokens += won.tokenAmount;
                break;
        }
    }

    public override void GrantProduct(Visit visit, string product)
    {
        if (Config(visit) is { } config)
            RaidOffers.NoteSold(visit, config, visit.Own<Kept>(), product);
    }

    protected override bool IsFor(Visit visit) => visit.File.lastLevelIndex >= (Config(visit)?.fromLevel ?? 0);

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        (info.raidTokenInventory, kept.waitingTokens) = (kept.waitingTokens, 0);
        kept.sales.Clear();
        if (Config(visit) is not { } config)
            return;
        info.raidTokenWeight = config.raidTokenWeight;
        info.raidTokenPerGems = config.raidTokenPerGems;
        info.raidRepeatLevelPools = visit.Settings.Levels.Pool("raid");
        info.raidLevelPools = RaidWay.LayOut(visit, config);
        info.raidShopItems = [.. (config.raidShopItems ?? []).Select(item => Offer(visit, item))];
    }

    protected override void Refresh(Visit visit, Kept kept, MiniEventInfo info) => info.raidOffers = Config(visit) is { } config ? RaidOffers.Tell(visit, config, kept, info) : [];

    protected override void End(Visit visit, Kept kept, MiniEventInfo info) => kept.waitingTokens += info.raidTokenInventory;

    private static RaidShopItemResponse Offer(Visit visit, QuestConfig.RaidShopItem item) => new()
    {
        bucketID = item.bucketID ?? "",
        bucketRewards = Array.Find(visit.Settings.Gifts.buckets ?? [], bucket => bucket.id == item.bucketID)?.rewards ?? [],
        name = item.name ?? "",
        type = item.type,
        reward = item.reward ?? [],
        stock = item.stock,
        price = item.price,
    };

    /// <summary>It refuses in words, so that the game knows that nothing was sold, and its next try is another purchase.</summary>
    /// <param name="wish">Asked again by this name, it is the same purchase; older games have none.</param>
    private static BuyRaidShopItemResponse Buy(Visit visit, int index, int count, Guid wish)
    {
        var info = Need(visit);
        var sales = visit.Own<Kept>().sales;
        if (sales.Find(sale => sale.wish == wish) is { } sold)
            return new BuyRaidShopItemResponse { giftItems = sold.gifts };
        if (info.raidShopItems.ElementAtOrDefault(index) is not { } item)
            return new BuyRaidShopItemResponse { errorMsg = "The shop has no such thing" };
        bool isChest = item.bucketID.Length > 0;
        if (count < 1 || (isChest && count > 1) || count > item.stock - item.purchased)
            return new BuyRaidShopItemResponse { errorMsg = $"{count} of it can't be bought" };
        long price = (long)item.price * count;
        if (price > info.raidTokenInventory)
            return new BuyRaidShopItemResponse { errorMsg = "There are too few tokens" };
        info.raidTokenInventory -= (int)price;
        item.purchased += count;
        var gifts = visit.Rewards.Grant(isChest ? [visit.Rewards.DrawOne(item.bucketRewards)] : item.reward.Select(Multiply), Sender);
        if (wish != Guid.Empty)
            sales.Add(new Sale { wish = wish, gifts = gifts });
        return new BuyRaidShopItemResponse { giftItems = gifts };

        GachaGiftItem Multiply(Game.Economy.GiftConfig.GiftBucketReward line)
        {
            var gift = visit.Rewards.Draw(line);
            gift.count *= count;
            return gift;
        }
    }

    private static QuestConfig.RaidConfig? Config(Visit visit) => visit.Settings.Events.eventConfig?.raidConfigs?.FirstOrDefault();

    internal sealed class Kept : KeptEvent
    {
        /// <summary>For the next raid.</summary>
        public int waitingTokens;

        /// <summary>As many may the game add next.</summary>
        public long tokensOnTheWay;

        /// <summary>The daily offer comes back then, and the weekly one with another raid.</summary>
        public long dailySoldUntil, weeklySoldIn;

        /// <summary>In the shop of this raid.</summary>
        public List<Sale> sales = [];
    }

    internal sealed class Sale
    {
        public Guid wish;
        public GachaGiftItem[] gifts = [];
    }

    private sealed class Wish
    {
        public Guid wish = Guid.Empty;
    }
}
