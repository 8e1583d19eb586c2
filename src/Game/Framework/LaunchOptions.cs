using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What was written behind the program's name. Each option is read where it is needed.</summary>
public static class LaunchOptions
{
    public static void Set(string[] words) => World.Current.Slot<Given>().Words = words;

    public static bool Has(string name) => World.Current.Slot<Given>().Words.Contains(name);

    /// <summary>The word after an option, or none.</summary>
    public static string? Get(string name)
    {
        string[] words = World.Current.Slot<Given>().Words;
        return Array.IndexOf(words, name) is >= 0 and var at ? words.ElementAtOrDefault(at + 1) : null;
    }

    private sealed class Given
    {
        public string[] Words = [];
    }
}
