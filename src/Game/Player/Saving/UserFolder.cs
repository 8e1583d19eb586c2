using System.Globalization;

namespace Plumora.Game.Player;

/// <summary>
/// The folder of a user. Some systems don't tell "A" from "a", drop a dot at the end and keep a few names for devices; the signs
/// that would clash there are written as numbers.
/// </summary>
internal static class UserFolder
{
    private const char Escape = '=';

    private static readonly string[] s_devices =
    [
        "con", "prn", "aux", "nul", .. Enumerable.Range(0, 10).SelectMany(static number => new[] { "com" + number, "lpt" + number }),
    ];

    /// <summary>What stands before the id, such as the mark of guests, is the same for all and stays as it is.</summary>
    public static string NameOf(string userId, string prefix)
    {
        int start = userId.StartsWith(prefix, StringComparison.Ordinal) ? prefix.Length : 0;
        bool isDevice = s_devices.Contains(userId.Split('.')[0]);
        return userId[..start] + string.Concat(userId[start..].Select((sign, i) =>
            char.IsAsciiLetterUpper(sign) || (isDevice && i == 0) || (sign == '.' && start + i == userId.Length - 1)
                ? Escape + ((int)sign).ToString("x2", CultureInfo.InvariantCulture)
                : sign.ToString()));
    }

    public static string UserOf(string name)
    {
        string[] parts = name.Split(Escape);
        return parts[0] + string.Concat(parts.Skip(1).Select(static part =>
            part.Length >= 2 && byte.TryParse(part.AsSpan(0, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out byte sign)
                ? (char)sign + part[2..]
                : Escape + part));
    }
}
