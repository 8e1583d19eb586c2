namespace Plumora.Game.LiveEvents;

/// <summary>Somebody wants one of the dice shop's offers.</summary>
/// <param name="offerID">Its unique id.</param>
public sealed record TreasureHuntOfferPurchase(string offerID);
