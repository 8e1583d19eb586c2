using System.Security.Cryptography;
using System.Text;

namespace Lumet;

/// <summary>Somebody who doesn't exist, on a social network that doesn't either.</summary>
public sealed record SocialAccount(string Id, string Name)
{
    public static IReadOnlyList<SocialAccount> All { get; } = [new("1001", "Mira Sandpiper"), new("1002", "Tomo Reed"), new("1003", "Ula Pebble")];

    /// <summary>Proves that this device signed in to the account: only it and the server at home share the secret.</summary>
    public string SignIn(NetworkProvider network, string secret) =>
        Id + "." + Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes($"{network} {Id}")));

    /// <summary>Whose proof this is, or none.</summary>
    public static SocialAccount? Find(NetworkProvider network, string proof, string secret) => All.FirstOrDefault(account =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(proof), Encoding.UTF8.GetBytes(account.SignIn(network, secret))));
}
