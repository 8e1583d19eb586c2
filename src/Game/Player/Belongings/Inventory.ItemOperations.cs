using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

/// <summary>Operations on single items: bought, sold, used, granted, claimed, changed.</summary>
public sealed partial class Inventory
{
    public class OperationBuy : OperationBase
    {
        public ItemTypes coinsType;
        public int pricePerUnit;
        public int count;
        public InventoryItemBase? itemToBuy;

        public OperationBuy()
        {
        }

        public OperationBuy(InventoryItemBase item, int pricePerUnit, int count, ItemTypes coinsType)
        {
            action = "buy";
            itemToBuy = item;
            this.pricePerUnit = pricePerUnit;
            this.count = count;
            this.coinsType = coinsType;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (itemToBuy == null || !Pay(player))
                return false;
            if (player.First((ItemTypes)itemToBuy.itemTypeNum, itemToBuy.stringId, itemToBuy.instanceId) is { } owned)
            {
                player.AddCount(owned, count, show);
                return true;
            }

            itemToBuy.count = count;
            player.AddItem(itemToBuy);
            return true;
        }

        /// <summary>Missing coins are paid in gems; nothing is taken unless both are enough.</summary>
        private bool Pay(PlayerRecords player)
        {
            if (count < 0)
                throw new ArgumentException("addCount can't be negative");
            long price = (long)pricePerUnit * count;
            if (price < 0)
                throw new ArgumentException("ConsumeItem: count can't be negative");
            if (coinsType != ItemTypes.BirdCoin || player.CanConsume(coinsType, price))
                return player.CanConsume(coinsType, price) && player.ConsumeCoins(coinsType, (int)price);

            int held = player.First(ItemTypes.BirdCoin)?.count ?? 0;
            int perGem = player.Config().birdCoinsPerGems;
            if (perGem <= 0)
                return false;
            long gems = (price - held + perGem - 1) / perGem;
            return player.CanConsume(ItemTypes.BirdCoin, held) && player.CanConsume(ItemTypes.HardCoin, gems)
                && player.ConsumeCoins(ItemTypes.BirdCoin, held) && player.ConsumeCoins(ItemTypes.HardCoin, (int)gems);
        }
    }

    /// <summary>Nothing can be sold today, so no part of the game sends it.</summary>
    public class OperationSell : OperationBase
    {
        public ItemTypes coinsType;
        public int pricePerUnit;
        public int count;
        public InventoryItemBase? itemToSell;

        public OperationSell()
        {
        }

        public OperationSell(InventoryItemBase item, int pricePerUnit, int count, ItemTypes coinsType)
        {
            action = "sell";
            itemToSell = item;
            this.pricePerUnit = pricePerUnit;
            this.count = count;
            this.coinsType = coinsType;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (itemToSell == null || player.First((ItemTypes)itemToSell.itemTypeNum, itemToSell.stringId, itemToSell.instanceId) is not { } owned)
                return false;
            int earned = checked(pricePerUnit * count);
            if (earned < 0)
                throw new ArgumentException("addCount can't be negative");
            if (!(owned is IConsumableInventoryItem ? player.ConsumeItem(owned, count) : player.RemoveItem(owned)))
                return false;
            player.AddCount(coinsType, null, earned, show);
            return true;
        }
    }

    public class OperationUse : OperationBase
    {
        public InventoryItemBase? itemToUse;
        public int count;

        public OperationUse()
        {
        }

        public OperationUse(InventoryItemBase item, int count)
        {
            action = "use";
            itemToUse = item;
            this.count = count;
        }

        /// <summary>After a restart or an answer of the server the item in the list is another object than the one that was used.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            if (itemToUse == null || player.FindOwn(itemToUse) is not { } owned)
                return false;
            return owned is IConsumableInventoryItem ? player.ConsumeItem(owned, count) : player.RemoveItem(owned);
        }
    }

    /// <summary>Carries an item's state of the moment when the operation was made.</summary>
    public class OperationUpdateItem : OperationBase
    {
        public InventoryItemBase? itemToUpdate;

        public OperationUpdateItem()
        {
        }

        public OperationUpdateItem(InventoryItemBase item)
        {
            action = "update";
            itemToUpdate = InventoryItemBase.CloneByJson(item);
        }

        /// <summary>Where the item was changed it has this state already; any other list takes it over.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            if (itemToUpdate is not { } state || state is IConsumableInventoryItem || player.FindOwn(state) is not { } owned)
                return true;
            owned.CopyFrom(state);
            // A reward that was claimed once stays claimed, also where the hatchling had to be made anew.
            if (owned is HatchlingInventoryItem hatchling && state is HatchlingInventoryItem { allOutfitsReward: true })
                hatchling.allOutfitsReward = true;
            return true;
        }
    }

    public class OperationAddItem : OperationBase
    {
        public ItemTypes itemType;
        public string? stringId;
        public int count;

        public OperationAddItem()
        {
        }

        public OperationAddItem(ItemTypes itemType, string? stringId, int count)
        {
            action = "addItem";
            this.itemType = itemType;
            this.stringId = stringId;
            this.count = count;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (itemType == ItemTypes.TreasureHuntDice)
                player.Events.Logic<TreasureHuntLogic>()?.AddDice(count);
            else
                player.AddCount(itemType, stringId, count, show, GiftId(0));
            return true;
        }
    }

    public class OperationAddHatchling : OperationBase
    {
        public string? hatchlingId;
        public int itemVersion = HatchlingVersion;
        public InventoryRewardItem[]? reward;

        private readonly bool m_isNew;

        public OperationAddHatchling()
        {
        }

        public OperationAddHatchling(string hatchlingId, InventoryRewardItem[]? reward, bool isNew)
        {
            action = "addHatchling";
            this.hatchlingId = hatchlingId;
            this.reward = reward;
            m_isNew = isNew;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            player.AddHatchling(hatchlingId ?? "", m_isNew);
            int gifts = 0;
            foreach (var line in reward ?? [])
            {
                if (line.type != ItemTypes.LevelBoundInventoryItem)
                {
                    player.AddCount(line.type, null, line.count, show);
                    continue;
                }

                if (line.levelBoundType == LevelBoundInventoryItem.LevelBoundItemTypes.None)
                {
                    Log.Error("Invalid setup for level bound item reward: None. Hatchling Id: " + hatchlingId);
                    continue;
                }

                line.instanceId = GiftId(gifts++);
                player.AddItem(new LevelBoundInventoryItem(
                    line.levelBoundType.ToString(), line.count, "hatchling-" + hatchlingId, player.LastLevelIndex(), line.instanceId));
            }

            return true;
        }
    }

    public class OperationClaimBundle : OperationBase
    {
        public string? bundleId;

        public OperationClaimBundle()
        {
        }

        public OperationClaimBundle(string bundleId)
        {
            action = "ClaimBundle";
            this.bundleId = bundleId;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.ClaimBundle(bundleId ?? "") is not { } bundle)
                return false;
            int gifts = 0;
            foreach (var gift in bundle.items)
            {
                if (gift.type != ItemTypes.LevelBoundInventoryItem)
                {
                    if (player.First(gift.type, gift.stringId) is { } owned)
                        player.AddCount(owned, gift.count, show);
                    else
                        player.AddItem(PlayerRecords.Make(gift.type, gift.stringId, gift.count));
                }
                else if (gift.levelBoundType == LevelBoundInventoryItem.LevelBoundItemTypes.None)
                {
                    Log.Error("Invalid setup for level bound item reward: None. Bundle Id: " + bundleId);
                }
                else
                {
                    player.AddItem(new LevelBoundInventoryItem(
                        gift.levelBoundType.ToString(), gift.count, bundle.id, player.LastLevelIndex(), GiftId(gifts++)));
                }
            }

            return true;
        }
    }
}
