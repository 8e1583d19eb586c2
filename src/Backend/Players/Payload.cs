using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>Reads what a game tells of its player with a request.</summary>
internal static class Payload
{
    private static readonly HashSet<string> s_common =
        [.. typeof(RequestPlayerStatus.RequestData).GetFields().Select(static member => member.Name), "__type", "clientVersion", "clientTimeUTC"];

    /// <summary>None for a body that is something else.</summary>
    public static T? Read<T>(byte[] body, JsonElement root) where T : RequestPlayerStatus.RequestData =>
        root.ValueKind == JsonValueKind.Object && root.TryGetProperty(nameof(RequestPlayerStatus.RequestData.inventoryHistory), out _)
            ? JsonSerializer.Deserialize<T>(body, Records.Plain)
            : null;

    /// <summary>Two requests with the same text wish for the same: the same call, asked with the same values.</summary>
    public static string Describe(string path, IEnumerable<KeyValuePair<string, string>> query, JsonElement root)
    {
        var text = new StringBuilder(path);
        foreach (var (name, value) in query.Where(static part => part.Key != "accessToken").OrderBy(static part => part.Key, StringComparer.Ordinal))
            text.Append('&').Append(name).Append('=').Append(value);
        foreach (var member in root.EnumerateObject().Where(static member => !s_common.Contains(member.Name)))
            text.Append('&').Append(member.Name).Append('=').Append(member.Value.GetRawText());
        return text.ToString();
    }

    /// <summary>Such a text may be as long as a body. This stands for it wherever it is kept.</summary>
    public static string Sign(string wish) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(wish)));
}
