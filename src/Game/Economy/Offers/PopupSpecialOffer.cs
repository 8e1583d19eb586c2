using System.Globalization;
using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>One special offer.</summary>
public sealed partial class PopupSpecialOffer : PopupBase
{
    public string OpenReason { get; set; } = "";

    public string? CurrentOfferID { get; set; }

    /// <summary>Answers whether the offer and all that it needs are there.</summary>
    public bool UpdateSpecialOfferData(bool fromRaid) => false;

    /// <summary>For testers: what is missing.</summary>
    public string GetSpecialOfferDataStatus() => "";

    public static float GetUnformattedPrice(Billing.Product product) =>
        float.Parse((product.Price.PriceAmountMicros / 1_000_000m).ToString(CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
}
