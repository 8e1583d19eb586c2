using System.Text;

namespace Plumora.Game.Player;

/// <summary>Texts in the forms that addresses take.</summary>
public static class GameNetworkUtils
{
    /// <summary>What stands behind the question mark of an address, in the order of the dictionary.</summary>
    public static string AsURLEncodedParamPart(IReadOnlyDictionary<string, string>? values) =>
        string.Join('&', (values ?? new Dictionary<string, string>()).Select(static pair => Uri.EscapeDataString(pair.Key) + "=" + Uri.EscapeDataString(pair.Value)));

    public static string EncodeBase16(string text) => Convert.ToHexString(Encoding.UTF8.GetBytes(text));
}
