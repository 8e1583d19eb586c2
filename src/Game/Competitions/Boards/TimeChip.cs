using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>A clock with the time that is left beside it.</summary>
internal static class TimeChip
{
    public static SceneObject AddTo(SceneObject parent, GenericTimer timer)
    {
        var chip = parent.AddPicture("Time", "ui/chip").Sized(256, 88).Object;
        chip.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).At(40, 2).Sized(70, 70);
        timer.m_countdownText = chip.AddLabel("Left", "", 40, Kit.Brown).Fill(80, 8, 14, 6);
        timer.m_countdownText.BestFit = true;
        timer.m_countdownText.Wrap = false;
        chip.Add(timer);
        return chip;
    }
}
