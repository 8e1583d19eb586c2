using System.Text.Json;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Makes a name of a number, the same one everywhere: in every game and on its server.</summary>
public sealed class ProfileNames
{
    private const string Lists = "settings/profileNames.json";

    public string[] prefixes = [""];
    public string[] postfixes = [""];

    public static ProfileNames Read(ContentFiles content) => JsonSerializer.Deserialize<ProfileNames>(content.ReadText(Lists)!, Records.Plain)!;

    public string Get(long seed) => Draw(prefixes, seed) + Draw(postfixes, unchecked(seed * 17));

    private static string Draw(string[] parts, long seed)
    {
        long drawn = new GameRandom(seed).NextLong() % parts.Length;
        return parts[drawn < 0 ? drawn + parts.Length : drawn];
    }
}
