/*
 * Builds the popup that explains the hammer, from a template whose OK button leads to
 * OKButtonPressed. That method unlocks the hammer's button in the HUD and closes the popup.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Tells of the hammer, and hands it over.</summary>
public sealed class PopupHammerInfo : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupHammerInfo>(static popup =>
    {
        var made = popup.Object.DressPopup(820);
        popup.ComesFromBelow();
        var picture = made.AddBox("Picture").Sized(400, 300);
        picture.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(600, 460);
        picture.AddPicture("Hammer", "icons/hammer").Sized(270, 270).Breathing();
        made.AddText("Text", "TID_BOOSTER_HAMMER_TOOLTIP", 52, Kit.Brown).Sized(660, 60).GrowingDown();
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OKButtonPressed);
        made.AddTitle("TID_BOOSTER_INGAMEHAMMER_NAME", 620);
    });

    public void OKButtonPressed()
    {
        // Without a HUD or a hammer button the unlocking is skipped, and the popup closes all the
        // same.
        GameHUD.Instance?.HammerPowerUpButton?.Unlock(true);
        Close();
    }
}
