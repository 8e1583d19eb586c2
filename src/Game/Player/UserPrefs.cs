using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>Small settings of the current player.</summary>
public static class UserPrefs
{
    public static string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    public static void SetString(string key, string value) => Values[key] = value;

    private static Dictionary<string, string> Values => World.Current.Slot<Store>().Values;

    private sealed class Store
    {
        public readonly Dictionary<string, string> Values = [];
    }
}
