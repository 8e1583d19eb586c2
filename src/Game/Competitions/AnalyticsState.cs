using System.Globalization;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>What events tell of the player's leagues.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (16, static values =>
        {
            if (PeakLeagueManager.Instance is { } league)
                values["ct_level_index"] = Math.Max(league.Progress, 0).ToString(CultureInfo.InvariantCulture);
        }),
        (18, static values =>
        {
            if (GameData.Instance is { } data && GameProgress.Instance?.GetCurrentLeague() is { } league && league >= 0 && league < data.GetLeaguesCount())
                values["league_name"] = data.GetLeagueData(league).id;
        }),
    ];
}
