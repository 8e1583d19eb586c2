namespace Plumora.Backend.Players;

/// <summary>What somebody has sent, as it may stand in the log: short, and never more than a line.</summary>
internal static class SentText
{
    /// <summary>Longer than any name or message of the game's own.</summary>
    private const int Longest = 200;

    public static string ForLog(string? text) =>
        string.Concat((text ?? "").Take(Longest).Select(static letter => char.IsControl(letter) ? ' ' : letter)) + (text?.Length > Longest ? "..." : "");
}
