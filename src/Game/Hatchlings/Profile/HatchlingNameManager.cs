using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Names that nobody has to type: a number stands for one everywhere, so only numbers are stored and sent.</summary>
public sealed partial class HatchlingNameManager : SceneSingleton<HatchlingNameManager, SingletonPolicyDontDestroy>, IProfileNameManager
{
    private ProfileNames m_names = new();

    /// <summary>The user is the name seed as text.</summary>
    public string GetProfileName(string nameSeed) => m_names.Get(long.Parse(nameSeed, CultureInfo.InvariantCulture));

    /// <summary>Draws a new one. Never 0, which stands for no name yet.</summary>
    public int GetNameSeed()
    {
        int drawn = unchecked(Guid.NewGuid().GetHashCode() * 17);
        return drawn != 0 ? drawn : 1;
    }

    public long GetModulo(long value, long divider) => ((value % divider) + divider) % divider;

    protected override void OnCreate()
    {
        base.OnCreate();
        m_names = ProfileNames.Read(World.Content);
    }
}
