using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Sells one special offer.</summary>
public sealed partial class PopupSpecialOffer : PopupBase
{
    private OfferConfig.OfferData? m_currentOfferData;
    private OfferProducts? m_products;

    /// <summary>From where it was opened, for who counts purchases.</summary>
    public string m_openingReason = "";

    public string? CurrentOfferID { get; set; }

    public bool IsSpecialOfferDataValid => m_products != null;

    public void SetOpeningReason(string reason) => m_openingReason = reason;

    /// <summary>Answers whether the offer and all that it needs are there. Those of the raid don't run as the others do.</summary>
    public bool UpdateSpecialOfferData(bool fromRaid)
    {
        var offers = OfferConfig.Instance;
        m_currentOfferData = fromRaid ? offers?.GetOfferData(CurrentOfferID) : offers?.GetCurrentOfferDataV2(CurrentOfferID);
        if (m_currentOfferData == null)
            Log.Error("Not found offer " + CurrentOfferID);
        m_products = OfferProducts.Find(m_currentOfferData);
        return m_products != null;
    }

    /// <summary>For testers: what is missing.</summary>
    public string GetSpecialOfferDataStatus() => OfferProducts.DescribeMissing(CurrentOfferID, m_currentOfferData);
}
