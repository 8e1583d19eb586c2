using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>What events tell of the player's accounts.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (10, static values =>
        {
            if (Hatch.Instance?.Get<FBNetwork>() is not { } network || Hatch.Services is not { } services)
                return;
            values["friend_count"] = network.Friends.Count.ToString(CultureInfo.InvariantCulture);
            values["fb_logged"] = services.IsFBConnected ? "1" : "0";
        }),
    ];
}
