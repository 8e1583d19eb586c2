using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>A round button that says by its picture and colour whether something is on.</summary>
internal sealed record RoundSwitch(Button Button, Picture Icon, string On, string Off)
{
    public static RoundSwitch Add(SceneObject parent, string on, string off, string nameId, Action tapped)
    {
        var place = parent.AddBox(nameId).Sized(190, 222);
        var button = place.AddButton("Button", "ui/button_round_green", tapped).Anchor(0.5f, 1).Pivot(0.5f, 1).Sized(152, 164);
        var icon = button.Content!.Object.AddPicture("Icon", on).At(0, 8).Sized(104, 104);
        var name = place.AddText("Name", nameId, 38, Kit.Brown).Span(0, 0, 1, 0, -26, 0, -26, -50);
        name.BestFit = true;
        return new RoundSwitch(button, icon, on, off);
    }

    public void Show(bool isOn)
    {
        Icon.Sprite = Pictures.Get(isOn ? On : Off);
        Button.Wear(isOn ? "ui/button_round_green" : "ui/button_round_orange");
    }
}
