namespace Plumora.Game.Economy;

/// <summary>One step of a chain, as the list shows it.</summary>
public sealed class StepUpOfferData
{
    public required OfferConfig.OfferData offerData;
    public bool purchased;
    public bool isLock;

    /// <summary>Empty for the first.</summary>
    public string previousOfferId = "";

    public bool isLastOffer;

    /// <summary>It is sold for money.</summary>
    public bool IsNormalOffer => offerData.offerType is not (OfferConfig.OfferType.FreeOffer or OfferConfig.OfferType.GemOffer);
}
