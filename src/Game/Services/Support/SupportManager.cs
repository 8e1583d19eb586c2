using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The way to people who help. A build without an address for questions has none.</summary>
public sealed class SupportManager : SceneSingleton<SupportManager, SingletonPolicyDontDestroy>
{
    public bool SupportCompatible => HatchConfig.SupportUrl.Length > 0;

    public void OpenFAQs() => Browser.Open(HatchConfig.SupportUrl);
}
