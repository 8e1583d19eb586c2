using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What was written behind the program's name. Each option is read where it is needed.</summary>
public static class LaunchOptions
{
    /// <summary>The options that were written, also those that nobody knows. What systems themselves hand to a program begins otherwise.</summary>
    public static IEnumerable<string> Names => Words.Where(IsName);

    private static string[] Words => World.Current.Slot<Given>().Words;

    public static void Set(string[] words) => World.Current.Slot<Given>().Words = words;

    public static bool Has(string name) => Words.Contains(name);

    /// <summary>The word after an option, or none.</summary>
    public static string? Get(string name) =>
        Array.IndexOf(Words, name) is >= 0 and var at && Words.ElementAtOrDefault(at + 1) is { } word && !IsName(word) ? word : null;

    /// <summary>The same where several may stand, parted by commas. Whoever leaves a blank behind one means them all.</summary>
    public static string[] GetAll(string name) =>
    [
        .. Words.SkipWhile(word => word != name).Skip(1).TakeWhile(static word => !word.StartsWith('-'))
            .SelectMany(static word => word.Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)),
    ];

    private static bool IsName(string word) => word.Length > 2 && word.StartsWith("--", StringComparison.Ordinal);

    private sealed class Given
    {
        public string[] Words = [];
    }
}
