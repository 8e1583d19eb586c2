using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>How long this week's league still runs; nothing when none does.</summary>
public sealed class LeagueCountdownTimer : GenericTimer
{
    protected override bool Aim()
    {
        if (LeagueCycleManager.Instance is not { IsActiveLeague: true } league)
            return false;
        TargetTime = league.CurrentLeagueEndTime;
        return true;
    }

    protected override void OnEnd()
    {
        if (m_countdownText != null)
            m_countdownText.Text = "";
    }
}
