using Plumora.Backend.Rivals;

namespace Plumora.Backend.Bingo;

/// <summary>Short words that mean nothing, in any language alike.</summary>
internal static class TeamNames
{
    private static readonly string[] s_begins = ["Pe", "Ta", "Lo", "Mi", "Ru", "Ka", "No", "Sa", "Be", "Vi", "Du", "Fa"];
    private static readonly string[] s_middles = ["lu", "ri", "mo", "ne", "la", "vo", "ru", "mi"];
    private static readonly string[] s_ends = ["mo", "lo", "ra", "na", "ri", "to", "ba", "le"];

    /// <summary>No two on a board begin alike.</summary>
    public static string[] Make(string board, int count)
    {
        var draws = Draws.For(board, count);
        string[] begins = [.. s_begins.OrderBy(_ => draws.Next())];
        return [.. Enumerable.Range(0, count).Select(team => begins[team % begins.Length] + s_middles[draws.Next(s_middles.Length)] + s_ends[draws.Next(s_ends.Length)])];
    }
}
