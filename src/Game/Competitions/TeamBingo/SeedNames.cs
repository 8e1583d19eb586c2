using System.Globalization;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Competitions;

/// <summary>What the people of a team are called; each name is made once.</summary>
public sealed class SeedNames
{
    private readonly Dictionary<int, string> m_names = [];

    public string GetPlayerName(int nameSeed, IProfileNameManager? names)
    {
        if (!m_names.TryGetValue(nameSeed, out string? name))
            m_names[nameSeed] = name = names?.GetProfileName(nameSeed.ToString(CultureInfo.InvariantCulture)) ?? "";
        return name;
    }
}
