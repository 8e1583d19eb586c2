using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>How long the peak league still runs.</summary>
public sealed class PeakCountdown : GenericTimer
{
    protected override DateTime? FindEnd() => PeakLeagueManager.Instance is { IsActive: true } league ? league.EndTime : null;
}
