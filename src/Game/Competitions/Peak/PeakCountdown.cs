using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>How long the peak league still runs, on a chip with a clock.</summary>
internal static class PeakCountdown
{
    public static (SceneObject Chip, GenericTimer Timer) AddTo(SceneObject parent)
    {
        var chip = parent.AddPicture("Time", "ui/chip").Sized(256, 88).Object;
        chip.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).At(40, 2).Sized(70, 70);
        var label = chip.AddLabel("Left", "", 40, Kit.Brown).Fill(80, 8, 14, 6);
        label.BestFit = true;
        label.Wrap = false;
        return (chip, chip.Add(new GenericTimer { m_countdownText = label }));
    }

    /// <summary>Only while the league is open to the player.</summary>
    public static void Show(SceneObject chip, GenericTimer timer, bool isWanted = true)
    {
        bool isShown = isWanted && PeakLeagueManager.Instance is { IsActive: true };
        if (isShown)
            timer.TargetTime = PeakLeagueManager.Instance!.EndTime;
        chip.SetActive(isShown);
    }
}
