using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The hatchling dive.</summary>
public sealed partial class HatchlingDiveManager : SceneSingleton<HatchlingDiveManager, SingletonPolicyDontDestroy>
{
    /// <summary>None without a dive.</summary>
    public HatchlingDiveData? Data => null;

    public bool IsHatchlingDiveRunning => false;
}
