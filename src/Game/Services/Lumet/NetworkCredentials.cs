namespace Lumet;

/// <summary>Proves that somebody owns an account elsewhere.</summary>
public sealed class NetworkCredentials(NetworkProvider provider, string credentials)
{
    public NetworkProvider GetNetworkProvider() => provider;

    public string GetCredentials() => credentials;

    public string GetNetworkName() => provider.ToString()["Provider".Length..].ToLowerInvariant();
}
