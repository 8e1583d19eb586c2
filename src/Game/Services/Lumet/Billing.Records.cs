namespace Lumet;

public sealed partial class Billing
{
    public enum ErrorCode
    {
        ErrorNetwork = 0,
        ErrorOther = 1,
        ErrorNotInitialized = 2,
        ErrorOperationCanceled = 3,
        ErrorMigrationFailed = 4,
        ErrorOperationFailed = 5,
        ErrorInsufficientItems = 6,
        ErrorOperationInProgress = 7,
    }

    public enum Provider
    {
        Default = 0,
        Simulator = 1,
        GooglePlay = 2,
        Itunes = 3,
        MicrosoftStore = 4,
        Amazon = 5,
        DistributionPortal = 6,
        Steam = 7,
        FastSpring = 8,
    }

    public enum ProductType
    {
        Consumable = 0,
        Nonconsumable = 1,
        Subscription = 2,
    }

    /// <param name="PriceAmountMicros">Millionths of the currency's unit.</param>
    public record Price(string CurrencyCode, ulong PriceAmountMicros);

    /// <param name="LocalizedPrice">As the store shows it, with the currency's sign.</param>
    public sealed record CatalogPrice(string CurrencyCode, ulong PriceAmountMicros, string CountryCode, string LocalizedPrice)
        : Price(CurrencyCode, PriceAmountMicros);

    public sealed record Product
    {
        public required string VirtualProductName { get; init; }
        public required string VirtualProductId { get; init; }
        public ProductType ProductType { get; init; }
        public string StoreProductName { get; init; } = "";
        public string StoreProductId { get; init; } = "";
        public required CatalogPrice Price { get; init; }
        public required Price UsdDefaultPrice { get; init; }
        public string LocalizedTitle { get; init; } = "";
        public Dictionary<string, uint> Items { get; init; } = [];
        public Dictionary<string, string> Properties { get; init; } = [];
        public CatalogPrice? IntroductoryPrice { get; init; }
        public bool IsEligibleForIntroductoryPrice { get; init; }
        public string SubscriptionPeriod { get; init; } = "";
        public string ManageRules { get; init; } = "";
        public Dictionary<string, string> CampaignDetails { get; init; } = [];

        public string GetVirtualProductName() => VirtualProductName;

        public string GetVirtualProductId() => VirtualProductId;

        public CatalogPrice GetPrice() => Price;
    }

    public sealed record PurchaseMeta(IReadOnlyDictionary<string, string>? Properties = null, bool IsPersonalized = false);

    public sealed record PurchaseInfo
    {
        public enum PurchaseStatus
        {
            Succeeded = 0,
            Failed = 1,
            Canceled = 2,
            Pending = 3,
            Restored = 4,
            Waiting = 5,
            Expired = 6,
            Refunded = 7,
            Unavailable = 8,
        }

        public PurchaseStatus Status { get; init; }
        public string PurchaseId { get; init; } = "";
        public string StorePurchaseId { get; init; } = "";
        public string TransactionId { get; init; } = "";
        public Dictionary<string, string> ReceiptData { get; init; } = [];
        public PurchaseMeta Meta { get; init; } = new();
        public required Product Product { get; init; }

        public Product GetProduct() => Product;
    }
}
