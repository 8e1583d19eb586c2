using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>The league of players who have finished all levels.</summary>
public sealed partial class PeakLeagueManager : SceneSingleton<PeakLeagueManager, SingletonPolicyDontDestroy>
{
    /// <summary>-1 without a league.</summary>
    public int Progress => PlayerState.Current.PeakLeague?.currentLevelIndex ?? -1;

    /// <summary>It runs, and the player has finished all levels of the saga.</summary>
    public bool IsActive => PlayerState.Current.PeakLeague is { } league && GameProgress.Instance is { } progress
        && new DateTimeOffset(progress.ServerUtcNow).ToUnixTimeMilliseconds() < league.endTime && progress.IsAtEndOfContent();

    public string CurrentLevelName => PlayerState.Current.PeakLeague is { levelNames: { Length: > 0 } names, currentLevelIndex: >= 0 and var index }
        ? names[index % names.Length] : "";

    public string GetLeagueId() => PlayerState.Current.PeakLeague?.id ?? "";
}
