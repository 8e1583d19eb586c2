using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>What the shop sells.</summary>
public sealed partial class ShopConfig : SceneSingleton<ShopConfig, SingletonPolicyDontDestroy>
{
    public enum IapProductBackground
    {
        Default = 0,
        Highlight = 1,
    }

    public IapProductInfo[] IapProducts { get; set; } = [];

    public sealed partial class IapProductInfo
    {
        public string? productId;

        /// <summary>Text id.</summary>
        public string? name;

        public int hardCoins;

        /// <summary>More gems for who never bought it before.</summary>
        public int firstTimeBonusHardCoins;

        public IapProductBackground background;
        public List<GiftConfig.GiftBucketReward>? items;
    }
}
