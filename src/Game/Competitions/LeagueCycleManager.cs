using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>The weekly league.</summary>
public sealed partial class LeagueCycleManager : SceneSingleton<LeagueCycleManager, SingletonPolicyDontDestroy>
{
    public bool IsLeaguesUIActive { get; set; }
}
