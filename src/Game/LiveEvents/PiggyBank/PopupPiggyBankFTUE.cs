using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How a piggy bank works, in three lines.</summary>
public sealed class PopupPiggyBankFTUE : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPiggyBankFTUE>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(960, spacing: 26);
        AddLine(made, "piggybank/button", "TID_PIGGYBANK_FEED");
        AddLine(made, "piggybank/piggybank_progress_broken", "TID_PIGGYBANK_MARKS");
        AddLine(made, "piggybank/egg", "TID_PIGGYBANK_EGG");
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 440);
        made.AddTitle("TID_PIGGYBANK_TITLE", 680);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    private static void AddLine(SceneObject made, string picture, string textId)
    {
        var line = made.AddPicture(textId, "ui/panel_inner").Sized(820, 230).Object;
        line.AddPicture("Picture", picture).Anchor(0, 0.5f).At(130, 0).Sized(180, 180).PreserveAspect = true;
        var text = line.AddText("Text", textId, 46, Kit.Brown).Fill(250, 20, 34, 20);
        text.Align = TextAlign.Left;
        text.BestFit = true;
    }
}
