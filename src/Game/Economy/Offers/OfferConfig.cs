using Lumet;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Economy;

/// <summary>The special offers.</summary>
public sealed partial class OfferConfig : SceneSingleton<OfferConfig, SingletonPolicyDontDestroy>
{
    private const int UsualSeconds = 43200;

    /// <summary>How an offer is sold and shown.</summary>
    public enum OfferType
    {
        NormalOffer = 0,
        FreeOffer = 1,
        StepUpOffer = 2,
        GemOffer = 3,
        BattlePass = 4,
        RaidDaily = 5,
        RaidWeekly = 6,
        RaidUnlimited = 7,
        PiggyBank = 8,
        GoldenEgg = 9,
    }

    /// <summary>What is worth showing to who has no moves left, or none.</summary>
    public OfferData? GetOfferForOutOfMoves() => null;

    /// <summary>Seconds since 1970.</summary>
    public long GetCurrentOfferStartTimeV2(string? uniqueOfferId) => TimeUtils.UtcNowSecondsSinceEpoch;

    public int GetCurrentOfferDurationV2(string? uniqueOfferId) => UsualSeconds;

    /// <summary>The offer can't be shown; it starts over.</summary>
    public void OnOfferDataErrorV2(string? uniqueOfferId) { }

    public void PurchaseNormalOffer(
        ShopConfig.IapProductInfo product, string openReason, OfferData offer, Billing.Product storeProduct, Action? beforePurchase,
        Action? purchaseNativeSuccess, Action<PlayerStatusResponse?>? purchaseSuccess, Action? purchaseError, Action? syncErrorConfirmed) => purchaseError?.Invoke();

    public sealed partial class OfferData
    {
        public string? uniqueOfferId;
        public string? productId;

        /// <summary>What its price for a gem is compared with.</summary>
        public string? referenceProductId;

        public int referenceGemValue;
        public string? buttonIconType;
        public string? buttonBackgroundType;
        public OfferType offerType;
        public int gemPrice;
    }
}
