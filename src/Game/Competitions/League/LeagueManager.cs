using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Competitions;

/// <summary>The boards of the leagues: made when somebody asks for one, and then kept up to date in the background.</summary>
public sealed class LeagueManager : SceneSingleton<LeagueManager, SingletonPolicyDontDestroy>
{
    public int m_minimumUpdateIntervalSeconds = 10;
    public int m_backgroundUpdateIntervalSeconds = 60;
    public int m_inactiveLeaderboardUpdateIntervalSeconds = 1000;

    private readonly List<League> m_leaderboards = [];
    private Routine? m_updater;

    public int LeaderBoardCount => m_leaderboards.Count;

    public League? GetLeague(int index) => index >= 0 && index < m_leaderboards.Count ? m_leaderboards[index] : null;

    /// <summary>Without rows until the server has answered.</summary>
    public LeagueModel GetLeagueData(string id)
    {
        if (m_leaderboards.Find(league => league.Id == id) is { } known)
            return known.Data;
        var made = CreateNewLeague(id);
        UpdateLeague(made, force: false);
        return made.Data;
    }

    public void ForceUpdateLeague(string id)
    {
        if (m_leaderboards.Find(league => league.Id == id) is { } league)
            UpdateLeague(league, force: true);
    }

    /// <summary>Whether the boards are refreshed in the background. Switched off and on again, they are at once.</summary>
    public void EnableUpdates(bool isEnabled)
    {
        if (isEnabled == (m_updater != null))
            return;
        Log.Info($"LeaderboardManager::EnableUpdates - {(isEnabled ? "enabling" : "disabling")} background update for leaderboards.");
        m_updater?.Stop();
        m_updater = isEnabled ? StartRoutine(CoUpdateLeagues()) : null;
    }

    public void Reset() => m_leaderboards.Clear();

    /// <summary>The player looks at this week's league often, at old ones hardly ever.</summary>
    public int GetMinimumUpdateInterval(string id) =>
        LeagueCycleManager.Instance?.CurrentLeagueInfo?.id == id ? m_minimumUpdateIntervalSeconds : m_inactiveLeaderboardUpdateIntervalSeconds;

    public void UpdateLeague(League league, bool force)
    {
        if (force)
            league.ResetUpdateTime();
        league.Update();
        league.SetMinimumUpdateInterval(GetMinimumUpdateInterval(league.Id));
    }

    public League CreateNewLeague(string id)
    {
        var league = new League(id);
        league.SetMinimumUpdateInterval(GetMinimumUpdateInterval(id));
        m_leaderboards.Add(league);
        return league;
    }

    public void BackgroundUpdateLeagues()
    {
        Log.Info($"LeagueManager::BackgroundUpdateLeagues - background update for {m_leaderboards.Count} leagues.");
        foreach (var league in m_leaderboards.ToArray())
            UpdateLeague(league, force: false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EnableUpdates(true);
    }

    private IEnumerator CoUpdateLeagues()
    {
        while (true)
        {
            if (Hatch.Services is not { IsLoggedIn: true })
                yield return null;
            BackgroundUpdateLeagues();
            yield return Wait.Seconds(m_backgroundUpdateIntervalSeconds);
        }
    }
}
