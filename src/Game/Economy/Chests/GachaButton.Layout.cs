/*
 * Builds the round chest button with its icon and badge; the component is added before the button,
 * which needs its OnClick, and the badge is kept for UpdateBadgeCount.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class GachaButton
{
    private CountBadge m_badge = null!;

    public static Template Template { get; } = new("Chests", static made =>
    {
        made.Sized(0, 0);
        var chests = made.Add<GachaButton>();
        var button = made.AddButton("Button", "ui/button_round", chests.OnClick);
        button.Content!.Object.AddPicture("Icon", "icons/chest").Sized(92, 92).At(0, 6).PreserveAspect = true;
        chests.m_badge = CountBadge.AddTo(button.Content.Object, int.MaxValue);
    }, isRect: true);
}
