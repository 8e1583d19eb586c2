/*
 * Adds two values on the player's hatchling collection to the dictionary that each callback is
 * given, both by way of Tell.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>What events tell of the player's hatchlings and outfits.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (5, static values => Tell(values, "sc_bonus", static collection => collection.CoinBonus.ToString(CultureInfo.InvariantCulture))),
        (7, static values => Tell(values, "collection_state", static collection => collection.Text)),
    ];

    private static void Tell(Dictionary<string, string> values, string key, Func<CollectionSummary, string> choose)
    {
        // Update comes before the summary is read. With no summary, or when Update returns false,
        // the key is not written.
        if (World.Current.Slot<CollectionSummary>() is { } collection && collection.Update())
            values[key] = choose(collection);
    }
}
