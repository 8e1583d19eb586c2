using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed partial class PopupAcceptDialog
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupAcceptDialog>(popup =>
    {
        var made = popup.Object.DressPopup(920);
        popup.ComesFromBelow();
        var picture = made.AddBox("Picture").Sized(400, 270);
        picture.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(560, 400);
        picture.AddCharacter("bird", "thudra", "IDLE").Scaled(2.2f).At(-162, -12);
        picture.AddCharacter("bird", "glint", "SCARED").Scaled(2.2f).At(162, -12).IsFlipped = true;
        made.AddText("Question", "TID_PROMPT_QUIT_GAME", 50, Kit.Brown).Sized(740, 60).GrowingDown();
        var answers = made.AddRow("Answers", 36).Sized(796, 148);
        answers.Object.AddTextButton("No", "TID_BUTTON_NO", popup.OnReject, "orange", 370);
        answers.Object.AddTextButton("Yes", "TID_BUTTON_YES", popup.OnAccept, "green", 370);
        made.AddTitle("TID_TITLE_QUIT_GAME");
    });
}
