using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>What events tell of the offers that the player can take.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (22, static values =>
        {
            if (OfferConfig.Instance is { } offers)
                values["active_offers"] = string.Join('|', (offers.GetCacheOffer() ?? []).Select(static offer => offer.uniqueOfferId));
        }),
    ];
}
