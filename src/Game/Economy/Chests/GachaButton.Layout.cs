using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class GachaButton
{
    private SceneObject m_badge = null!;
    private Label m_badgeText = null!;

    public static Template Template { get; } = new("Chests", static made =>
    {
        made.Sized(0, 0);
        var chests = made.Add<GachaButton>();
        var button = made.AddButton("Button", "ui/button_round", chests.OnClick);
        button.Content!.Object.AddPicture("Icon", "icons/chest").Sized(92, 92).At(0, 6).PreserveAspect = true;
        chests.m_badge = button.Content.Object.AddPicture("Badge", "ui/badge").Anchor(1, 1).At(-12, -12).Sized(62, 60).Hidden().Object;
        chests.m_badgeText = chests.m_badge.AddLabel("Text", "", 38, Kit.Cream).Fill(4, 6, 4, 2);
        chests.m_badgeText.Wrap = false;
    }, isRect: true);
}
