using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>The boards of the league.</summary>
public sealed partial class LeagueManager : SceneSingleton<LeagueManager, SingletonPolicyDontDestroy>
{
    /// <summary>Whether the boards are refreshed in the background.</summary>
    public void EnableUpdates(bool isEnabled) { }
}
