using System.Text.Json.Nodes;

namespace Lumet;

public static class SignInWithAppleNetworkCredentialsBuilder
{
    public const string BundleId = "com.zendra.plumora";

    public static NetworkCredentials Create(string identityToken, string authorizationCode) => new(
        NetworkProvider.ProviderSignInWithApple,
        new JsonObject
        {
            ["identityToken"] = identityToken,
            ["authorizationCode"] = authorizationCode,
            ["bundleId"] = BundleId,
        }.ToJsonString());
}
