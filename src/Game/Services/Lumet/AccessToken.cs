using System.Text.Json.Serialization;
using Plumora.Engine;

namespace Lumet;

/// <summary>Lets its holder ask the server for a while.</summary>
[method: JsonConstructor]
public sealed class AccessToken(string token, long expiresAt)
{
    public string Token { get; } = token;

    /// <summary>Seconds since 1970-01-01 UTC; in the last one it still counts.</summary>
    public long ExpiresAt { get; } = expiresAt;

    [JsonIgnore]
    public bool IsExpired => World.Current.Time.Provider.GetUtcNow().ToUnixTimeSeconds() > ExpiresAt;

    public string GetToken() => Token;
}
