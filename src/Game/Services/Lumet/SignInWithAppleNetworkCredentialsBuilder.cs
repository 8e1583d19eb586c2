using System.Text.Json;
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

    /// <summary>Empty when these are no such credentials.</summary>
    public static string ReadIdentityToken(string credentials)
    {
        try
        {
            return JsonNode.Parse(credentials) is JsonObject members && members["identityToken"] is JsonValue token && token.TryGetValue(out string? text) ? text : "";
        }
        catch (JsonException)
        {
            return "";
        }
    }
}
