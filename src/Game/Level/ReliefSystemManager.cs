using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Helps players who keep failing one level.</summary>
public sealed partial class ReliefSystemManager : SceneSingleton<ReliefSystemManager, SingletonPolicyDontDestroy>
{
    public int CurrentThresholdValue => -1;

    public void SendReliefThresholdToServer()
    {
    }
}
