using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>The league of players who have finished all levels.</summary>
public sealed partial class PeakLeagueManager : SceneSingleton<PeakLeagueManager, SingletonPolicyDontDestroy>
{
    /// <summary>-1 without a league.</summary>
    public int Progress => PlayerState.Current.PeakLeague?.currentLevelIndex ?? -1;

    public string GetLeagueId() => PlayerState.Current.PeakLeague?.id ?? "";
}
