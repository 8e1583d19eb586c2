using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How the hunt goes, in three pictures.</summary>
public sealed class PopupTreasureHuntFTUE : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHuntFTUE>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 26);
        AddRule("TID_TREASUREHUNT_RULE_DICE", "icons/treasure_hunt_dice");
        AddRule("TID_TREASUREHUNT_RULE_GIFTS", "icons/present");
        AddRule("TID_TREASUREHUNT_RULE_LAPS", "treasureHunt/step_start");
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 420);
        made.AddTitle("TID_TREASUREHUNT_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);

        void AddRule(string textId, string picture)
        {
            var row = made.AddPicture(textId, "ui/panel_inner").Sized(800, 210).Object;
            row.AddPicture("Picture", picture).Anchor(0, 0.5f).At(128, 4).Sized(170, 160).Breathing().PreserveAspect = true;
            var text = row.AddText("Text", textId, 46, Kit.Brown).Fill(240, 20, 40, 20);
            text.Align = TextAlign.Left;
            text.BestFit = true;
        }
    });
}
