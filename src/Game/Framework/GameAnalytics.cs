using Plumora.Board;

namespace Plumora.Game.Framework;

/// <summary>What happens in play, for people who want to make it better. It stays in this machine's log.</summary>
public static partial class GameAnalytics
{
    public static void Send(string name, IReadOnlyDictionary<string, string>? values = null) =>
        Log.Info("GameAnalytics :: " + name + string.Concat((values ?? new Dictionary<string, string>()).Select(value => $" {value.Key}={value.Value}")));
}
