using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>How long the peak league still runs.</summary>
public sealed class PeakCountdown : GenericTimer
{
    /// <summary>On a chip with a clock, which its screen shows only while the league is open to the player.</summary>
    public static SceneObject AddTo(SceneObject parent)
    {
        var chip = parent.AddPicture("Time", "ui/chip").Sized(256, 88).Object;
        chip.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).At(40, 2).Sized(70, 70);
        var label = chip.AddLabel("Left", "", 40, Kit.Brown).Fill(80, 8, 14, 6);
        label.BestFit = true;
        label.Wrap = false;
        chip.Add(new PeakCountdown { m_countdownText = label });
        return chip;
    }

    protected override DateTime? FindEnd() => PeakLeagueManager.Instance is { IsActive: true } league ? league.EndTime : null;
}
