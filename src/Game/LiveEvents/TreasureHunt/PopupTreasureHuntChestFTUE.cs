using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>What the chest is for.</summary>
public sealed class PopupTreasureHuntChestFTUE : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHuntChestFTUE>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(880, spacing: 30);
        var stage = made.AddPicture("Stage", "ui/panel_inner").Sized(740, 380).Object;
        stage.AddPicture("Stone", "treasureHunt/step").At(-210, -100).Sized(250, 197);
        stage.AddPicture("Gift", "icons/present").At(-210, 4).Sized(180, 180).Breathing(0.05f, 0.9f);
        stage.AddPicture("Way", "icons/arrow").At(-26, -10).Sized(110, 110).PreserveAspect = true;
        HuntChest.AddTo(stage, null).At(190, -10).Show(isEmpty: false);
        made.AddText("Text", "TID_TREASUREHUNT_CHEST_RULE", 50, Kit.Brown).Sized(740, 70).GrowingDown();
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 420);
        made.AddTitle("TID_TREASUREHUNT_CHEST", 640);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });
}
