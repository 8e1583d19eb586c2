using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Plumora.Backend.Accounts;

/// <summary>
/// Makes tokens that only this server can have made, so none has to be kept. Each says what it is for, whose it is and how long it
/// counts.
/// </summary>
public sealed class TokenSeal(byte[] key, TimeProvider clock)
{
    public const int KeySize = 32;

    private long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    public string Make(string purpose, string playerId, long lastsUntil)
    {
        string plain = string.Create(CultureInfo.InvariantCulture, $"{playerId}.{lastsUntil}");
        return plain + "." + Sign(purpose, plain);
    }

    /// <summary>The player whose token this is, or none. In its last second a token still counts.</summary>
    public string? Open(string purpose, string token)
    {
        int end = token.LastIndexOf('.');
        if (end < 0 || !CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(token[(end + 1)..]), Encoding.UTF8.GetBytes(Sign(purpose, token[..end]))))
            return null;
        string[] parts = token[..end].Split('.');
        return long.Parse(parts[1], CultureInfo.InvariantCulture) >= Now ? parts[0] : null;
    }

    /// <summary>Whom a token names, whoever made it.</summary>
    public static string? NameIn(string token) => Guid.TryParse(token.Split('.')[0], out var id) ? id.ToString() : null;

    /// <summary>Whether it looks like one that a server has made, this one or another, and not like a name alone.</summary>
    public static bool IsWhole(string token) => token.Split('.').Length == 3;

    private string Sign(string purpose, string plain) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(purpose + " " + plain)));
}
