/*
 * Lays out the marker as a template: a medal, the hatchling's picture, a tick and a level label.
 * The building lambda also hands the picture, tick and label to the component's private fields,
 * which its other methods switch and recolour.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class ProgressBarHatchling
{
    private readonly Color m_levelTextOutlineCompleteColor = Color.FromHex("3C7A24");

    private Picture m_hatchlingIcon = null!;
    private Picture m_tick = null!;
    private Label m_levelText = null!;

    public static Template Template { get; } = new("ProgressBarHatchling", static made =>
    {
        made.Sized(88, 88);
        var marker = made.Add<ProgressBarHatchling>();
        made.AddPicture("Medal", "island/marker").Sized(96, 96);
        marker.m_hatchlingIcon = made.AddPicture("Hatchling", "icons/hatchling").Sized(74, 74).At(0, 2);
        marker.m_hatchlingIcon.PreserveAspect = true;
        // Hidden at first, matching the state that SetLevel restores.
        marker.m_tick = made.AddPicture("Tick", "icons/check").Sized(78, 78).Hidden();
        marker.m_tick.Color = Color.FromHex("7CCB4A");
        marker.m_levelText = made.AddLabel("Level", "", 34, Kit.Cream).At(0, -46).Sized(100, 44).Outlined(s_outline, 5);
        marker.m_levelText.Wrap = false;
    }, isRect: true);
}
