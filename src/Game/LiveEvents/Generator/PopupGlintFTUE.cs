using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How the bird machine works, when its first birds have come.</summary>
public sealed class PopupGlintFTUE : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGlintFTUE>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(960, spacing: 26);
        AddLine(made, "icons/streak", "TID_GLINT_GENERATOR_ABOUT_STREAK");
        AddLine(made, "icons/generator", "TID_GLINT_GENERATOR_ABOUT_FILLING");
        AddLine(made, "icons/goal_birds", "TID_GLINT_GENERATOR_ABOUT_BIRDS");
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 440);
        made.AddTitle("TID_GLINT_GENERATOR_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    private static void AddLine(SceneObject made, string picture, string textId)
    {
        var line = made.AddPicture(textId, "ui/panel_inner").Sized(820, 230).Object;
        line.AddPicture("Picture", picture).Anchor(0, 0.5f).At(130, 0).Sized(170, 170).PreserveAspect = true;
        var text = line.AddText("Text", textId, 50, Kit.Brown).Fill(250, 20, 34, 20);
        text.Align = TextAlign.Left;
        text.BestFit = true;
    }
}
