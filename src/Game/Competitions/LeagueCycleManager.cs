using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The weekly league.</summary>
public sealed partial class LeagueCycleManager : SceneSingleton<LeagueCycleManager, SingletonPolicyDontDestroy>
{
    public bool IsLeaguesUIActive { get; set; }

    /// <summary>None between leagues.</summary>
    public LeagueInfo? CurrentLeagueInfo { get; set; }

    public bool IsCurrentLeagueRunning => false;

    /// <summary>Starts over for the current user; the league comes with the server's next answer.</summary>
    public void Load()
    {
        IsLeaguesUIActive = false;
        CurrentLeagueInfo = null;
    }
}
