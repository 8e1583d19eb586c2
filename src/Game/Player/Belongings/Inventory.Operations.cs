using System.Text.Json.Serialization;

namespace Plumora.Game.Player;

/// <summary>The base of all changes to belongings, and those that pay and grant.</summary>
public sealed partial class Inventory
{
    public enum OperationResult
    {
        Unknown = 0,
        Succeed = 1,
        Fail = 2,
    }

    /// <summary>One change to the player's belongings, as it is stored, sent and applied.</summary>
    public abstract class OperationBase
    {
        /// <summary>By this the server's answer says which operations it has seen.</summary>
        public string opId = Guid.NewGuid().ToString();

        public string? action;
        public string? description;

        /// <summary>The outcome of the last application; never stored.</summary>
        [JsonIgnore]
        public OperationResult Result { get; set; }

        /// <summary>Applies the operation to the player's own items.</summary>
        public void Apply(bool showImmediate)
        {
            if (Instance is { } inventory)
                Apply(inventory.m_player, showImmediate);
        }

        /// <summary>Applies the operation to anybody's items.</summary>
        public void Apply(PlayerRecords player, bool showImmediate) =>
            Result = Run(player, showImmediate) ? OperationResult.Succeed : OperationResult.Fail;

        protected abstract bool Run(PlayerRecords player, bool show);

        /// <summary>
        /// The id of a gift that this operation makes: the same whenever and wherever it is applied, so that a later use always finds
        /// its gift.
        /// </summary>
        protected string GiftId(int number)
        {
            if (!Guid.TryParse(opId, out var id))
                return Guid.NewGuid().ToString();
            byte[] bytes = id.ToByteArray();
            bytes[^1] ^= (byte)(number + 1);
            bytes[^2] ^= (byte)((number + 1) >> 8);
            return new Guid(bytes).ToString();
        }
    }

    /// <summary>Only tells the server; nothing changes here.</summary>
    public abstract class OperationReport : OperationBase
    {
        protected override bool Run(PlayerRecords player, bool show) => true;
    }

    public abstract class OperationCoins : OperationBase
    {
        public int coins;
        public int hardCoins;

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (coins > 0)
                player.AddCount(player.EnsureConsumableItem(ItemTypes.BirdCoin, 0), coins, show);
            if (hardCoins > 0)
                player.AddCount(player.EnsureConsumableItem(ItemTypes.HardCoin, 0), hardCoins, show);
            return true;
        }
    }

    /// <summary>Lessons pay nothing today, so no part of the game sends it.</summary>
    public class OperationTutorial : OperationCoins
    {
        public string? tutorialId;

        public OperationTutorial()
        {
        }

        public OperationTutorial(string tutorialId, int coins, int hardCoins)
        {
            action = "tutorial";
            this.tutorialId = tutorialId;
            this.coins = coins;
            this.hardCoins = hardCoins;
        }
    }

    /// <summary>The server gives what was bought, so no part of the game sends it.</summary>
    public class OperationPurchase : OperationCoins
    {
        public string? data;

        public OperationPurchase()
        {
        }

        public OperationPurchase(string data, int coins, int hardCoins)
        {
            action = "purchase";
            this.data = data;
            this.coins = coins;
            this.hardCoins = hardCoins;
        }
    }

    public class OperationDebug : OperationBase
    {
        public int coins;
        public int hardCoins;

        public OperationDebug()
        {
        }

        public OperationDebug(int coins, int hardCoins)
        {
            action = "debug";
            this.coins = coins;
            this.hardCoins = hardCoins;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            Change(player, ItemTypes.BirdCoin, coins, show);
            Change(player, ItemTypes.HardCoin, hardCoins, show);
            return true;
        }

        internal static void Change(PlayerRecords player, ItemTypes type, int amount, bool show)
        {
            var counter = player.EnsureConsumableItem(type, 0);
            if (amount > 0)
                player.AddCount(counter, amount, show);
            else if (amount is < 0 and > int.MinValue)
                player.ConsumeItem(counter, -amount);
        }
    }

    /// <summary>Only for testers; their panel grants tokens in another way, so nothing sends it.</summary>
    public class OperationCraftingDebug : OperationBase
    {
        public int linear;
        public int season;

        public OperationCraftingDebug()
        {
        }

        public OperationCraftingDebug(int linear, int season)
        {
            action = "debug";
            this.linear = linear;
            this.season = season;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            OperationDebug.Change(player, ItemTypes.CraftingToken, linear, show);
            OperationDebug.Change(player, ItemTypes.CraftingEventToken, season, show);
            return true;
        }
    }

    public class OperationWithdrawMoney : OperationBase
    {
        public ItemTypes itemType;
        public int count;

        public OperationWithdrawMoney()
        {
        }

        public OperationWithdrawMoney(ItemTypes itemType, int count, string? description)
        {
            action = "withdrawMoney";
            this.itemType = itemType;
            this.count = count;
            this.description = description;
        }

        protected override bool Run(PlayerRecords player, bool show) => IsCoinsType(itemType) && player.ConsumeCoins(itemType, count);
    }

    public class OperationVideoReward : OperationReport
    {
        public string? videoRewardId;

        public OperationVideoReward()
        {
        }

        public OperationVideoReward(string videoRewardId)
        {
            action = "videoreward";
            this.videoRewardId = videoRewardId;
            Result = OperationResult.Succeed;
        }
    }

    public class OperationRefillLives : OperationBase
    {
        public int hardCoins;

        public OperationRefillLives()
        {
        }

        public OperationRefillLives(int hardCoins)
        {
            action = "refillLives";
            this.hardCoins = hardCoins;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (!player.ConsumeCoins(ItemTypes.HardCoin, hardCoins))
                return false;
            player.GrantLives(player.Config().maxLivesCount, show);
            return true;
        }
    }

    /// <summary>Lives for videos come with the video's gift, so no part of the game sends it.</summary>
    public class OperationGetLifeWithAds : OperationBase
    {
        public OperationGetLifeWithAds() => action = "getLife";

        protected override bool Run(PlayerRecords player, bool show)
        {
            player.GrantLives(1, show);
            return true;
        }
    }

    /// <summary>Pays for more moves; the level adds them.</summary>
    public class OperationExtraTurns : OperationBase
    {
        public int hardCoins;

        public OperationExtraTurns()
        {
        }

        public OperationExtraTurns(int hardCoins)
        {
            action = "extraTurns";
            this.hardCoins = hardCoins;
        }

        protected override bool Run(PlayerRecords player, bool show) => player.ConsumeCoins(ItemTypes.HardCoin, hardCoins);
    }
}
