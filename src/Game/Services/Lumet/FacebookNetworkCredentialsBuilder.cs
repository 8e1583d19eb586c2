namespace Lumet;

public static class FacebookNetworkCredentialsBuilder
{
    public static NetworkCredentials Create(string fbAccessToken) => new(NetworkProvider.ProviderFacebook, fbAccessToken);
}
