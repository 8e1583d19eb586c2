using Plumora.Board;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The league of players who have finished all levels.</summary>
public sealed partial class PeakLeagueManager : SceneSingleton<PeakLeagueManager, SingletonPolicyDontDestroy>
{
    private PeakInfoResponse? m_league;

    /// <summary>-1 without a league.</summary>
    public int Progress => m_league?.currentLevelIndex ?? -1;

    public string GetLeagueId() => m_league?.id ?? "";

    /// <summary>Starts over for the current user; the league comes with the server's next answer.</summary>
    public void Load() => m_league = null;

    public void IncreaseProgress(int count)
    {
        if (m_league != null)
            m_league.currentLevelIndex += count;
    }

    public void UpdateFromData(PlayerStatusResponse status)
    {
        if (status.peakInfo == null)
            Log.Error("Peak league info is null");
        else
            m_league = status.peakInfo;
    }
}
