using System.Globalization;
using System.Text.Json;
using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Names that nobody has to type: a number stands for one everywhere, so only numbers are stored and sent.</summary>
public sealed partial class HatchlingNameManager : SceneSingleton<HatchlingNameManager, SingletonPolicyDontDestroy>, IProfileNameManager
{
    private const string Lists = "settings/profileNames.json";

    private readonly GameRandom m_random = new(0);
    private NameParts m_parts = new();

    /// <summary>The user is the name seed as text.</summary>
    public string GetProfileName(string nameSeed)
    {
        long seed = long.Parse(nameSeed, CultureInfo.InvariantCulture);
        return Draw(m_parts.prefixes, seed) + Draw(m_parts.postfixes, unchecked(seed * 17));
    }

    /// <summary>Never 0, which stands for no name yet.</summary>
    public int GetNameSeed()
    {
        int drawn = unchecked(Guid.NewGuid().GetHashCode() * 17);
        return drawn != 0 ? drawn : 1;
    }

    public long GetModulo(long value, long divider) => ((value % divider) + divider) % divider;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_parts = JsonSerializer.Deserialize<NameParts>(World.Content.ReadText(Lists)!, Records.Plain)!;
    }

    private string Draw(string[] parts, long seed)
    {
        m_random.SetSeed(seed);
        return parts[GetModulo(m_random.NextLong(), parts.Length)];
    }

    private sealed class NameParts
    {
        public string[] prefixes = [""], postfixes = [""];
    }
}
