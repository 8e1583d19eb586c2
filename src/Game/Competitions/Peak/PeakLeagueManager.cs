using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;
using LeagueStatus = Plumora.Game.Competitions.LeagueCycleManager.LeagueStatus;

namespace Plumora.Game.Competitions;

/// <summary>The league of players who have finished all levels.</summary>
public sealed partial class PeakLeagueManager : SceneSingleton<PeakLeagueManager, SingletonPolicyDontDestroy>
{
    /// <summary>-1 without a league.</summary>
    public int Progress => Info?.currentLevelIndex ?? -1;

    public bool IsEndOfContent => GameProgress.Instance is { } progress && progress.IsAtEndOfContent();

    public new bool IsRunning => Info != null && GameProgress.Instance is { } progress && EndTime > progress.ServerUtcNow;

    /// <summary>It runs, and the player has finished all levels of the saga.</summary>
    public bool IsActive => IsRunning && IsEndOfContent;

    public DateTime EndTime => DateTime.UnixEpoch.AddMilliseconds(Info?.endTime ?? 0);

    public LeagueStatus CurrentStatus
    {
        get
        {
            if (!IsEndOfContent)
                return LeagueStatus.LockedByLevel;
            if (!IsActive || IslandEntryEvents.IsReadyToClaimLeagueRewards(respectPopups: false, isPeak: true))
                return LeagueStatus.ComingSoon;
            return Info!.isLeaderboardReady ? LeagueStatus.Active : LeagueStatus.ReadyToActivate;
        }
    }

    /// <summary>0 while there is no board, or the player isn't on it.</summary>
    public int Rank => GetLeagueData()?.MyRank ?? 0;

    public string[]? CtLevelNames => Info?.levelNames;

    /// <summary>After the last one the first comes again.</summary>
    public string CurrentLevelName => Info is { levelNames: { Length: > 0 } names, currentLevelIndex: >= 0 and var index } ? names[index % names.Length] : "";

    private static PeakInfoResponse? Info => PlayerState.Current.PeakLeague;

    public string GetLeagueId() => Info?.id ?? "";

    public LeagueModel? GetLeagueData() => Info is { } info ? LeagueManager.Instance?.GetLeagueData(info.id) : null;
}
