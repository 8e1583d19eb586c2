using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>How long this week's league still runs; nothing when none does.</summary>
public sealed class LeagueCountdownTimer : GenericTimer
{
    protected override DateTime? FindEnd() => LeagueCycleManager.Instance is { IsActiveLeague: true } league ? league.CurrentLeagueEndTime : null;

    protected override void OnEnd()
    {
        if (m_countdownText != null)
            m_countdownText.Text = "";
    }
}
