using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How far the player has come in the pass.</summary>
public sealed class BattlePassAnalyticsState : Feature, IHasPlayerState
{
    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState =>
    [
        (13, static values =>
        {
            if (BattlePassLogic.Running?.Info is { } pass)
                values["battlepass_milestone"] = (pass.milestone + 1).ToString(CultureInfo.InvariantCulture);
        }),
    ];
}
