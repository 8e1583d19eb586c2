using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>All that a second window of the game shows: the player is played in the first, and two would undo each other's work.</summary>
public sealed class PopupAlreadyOpen : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupAlreadyOpen>(static popup =>
    {
        var made = popup.Object.DressPopup(880);
        popup.ComesFromBelow();
        var picture = made.AddBox("Picture").Sized(400, 270);
        picture.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(560, 400);
        picture.AddCharacter("bird", "glint", "IDLE").Scaled(2.2f).At(0, -12);
        made.AddText("Message", "TID_ALREADY_OPEN_TEXT", 50, Kit.Brown).Sized(740, 60).GrowingDown();
        made.AddTextButton("Button", "TID_BUTTON_OK", popup.OnBackButtonPress);
        made.AddTitle("TID_ALREADY_OPEN_TITLE");
    });

    public override void OnBackButtonPress()
    {
        Sounds.ButtonPress();
        World.RequestEnd();
    }
}
