using Plumora.Game.Player;

namespace Plumora.Game.Economy;

/// <summary>What can be bought with money. The store knows each product by the same id.</summary>
public sealed partial class ShopConfig : ShopFile<ShopConfig, ShopConfig.ShopData>
{
    private const int MostItems = 6;

    private string[]? m_defaultProductOrder;

    public enum IapProductIcon
    {
        XSmall = 0,
        Small = 1,
        Medium = 2,
        Large = 3,
        XLarge = 4,
        Beginner = 5,
    }

    public enum IapProductBackground
    {
        Default = 0,
        Highlight = 1,
    }

    public IapProductInfo[] IapProducts => m_data.iapProducts;

    /// <summary>The ids of all that isn't hidden.</summary>
    public string[] DefaultProductOrder => m_defaultProductOrder ??=
        [.. IapProducts.Where(static product => !product.hidden).Select(static product => product.productId ?? "")];

    protected override string FileName => "shopConfig";

    protected override string NoDataMessage => "Skipping while setting ShopConfig, null data.";

    public IapProductInfo? Find(string? productId) => Array.Find(IapProducts, product => product.productId == productId);

    protected override void Take(ShopData data)
    {
        base.Take(data);
        m_defaultProductOrder = null;
    }

    protected override string? FindFault()
    {
        for (int i = 0; i < IapProducts.Length; i++)
        {
            var product = IapProducts[i];
            if (string.IsNullOrEmpty(product.productId))
                return "Missing or empty iap product id";
            if (Array.Exists(IapProducts[(i + 1)..], later => later.productId == product.productId))
                return "Duplicate iap product id: " + product.productId;
            if (FindFault(product, product.items ?? []) is { } fault)
                return fault;
        }

        return null;
    }

    private static string? FindFault(IapProductInfo product, List<GiftConfig.GiftBucketReward> items)
    {
        if (items.Count > MostItems)
            return $"Iap product {product.productId} has more items than supported";
        for (int i = 0; i < items.Count; i++)
        {
            var type = items[i].type;
            if (type != Inventory.ItemTypes.Outfit && items.FindIndex(i + 1, later => later.type == type) >= 0)
                return $"Duplicate item [{type}] in bundle: {product.productId}";
            if (type == Inventory.ItemTypes.HardCoin)
                return "Gems should not be part of items. Iap product id: " + product.productId;
        }

        return null;
    }

    public sealed class ShopData
    {
        public IapProductInfo[] iapProducts = [];
    }

    public sealed partial class IapProductInfo
    {
        public string? productId;

        /// <summary>Text id.</summary>
        public string? name;

        /// <summary>What purchases are counted with.</summary>
        public float lumetReferencePriceUSD;

        public int hardCoins;

        /// <summary>More gems for who never bought it before.</summary>
        public int firstTimeBonusHardCoins;

        /// <summary>Only shown where something names it.</summary>
        public bool hidden = true;

        public IapProductIcon icon = IapProductIcon.Medium;
        public IapProductBackground background;

        /// <summary>What comes with the gems; of each the smallest amount.</summary>
        public List<GiftConfig.GiftBucketReward>? items;
    }
}
