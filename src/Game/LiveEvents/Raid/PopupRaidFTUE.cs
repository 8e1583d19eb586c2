/*
 * Explains the raid on one card: a picture of the boat, a line of story and two steps, winning
 * tokens and spending them. Everything is built once in Template, and both OK and the cross close
 * it.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Tells what the raid is about: after them, collect, spend.</summary>
public sealed class PopupRaidFTUE : PopupBase
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupRaidFTUE>(static popup =>
    {
        var made = popup.Object.DressPopup(980, spacing: 26);
        popup.ComesFromBelow();
        made.AddPerchedBird("pyrra", -380);
        var sea = made.AddPicture("Sea", "raid/stage").Sized(860, 470).Object;
        // The box has no size of its own; it is the common parent of sail, beast, fruit and raft,
        // so that the one Sway moves them together.
        var ship = sea.AddBox("Ship").Sized(0, 0).At(120, -60);
        ship.Add(new Sway { Degrees = 2, Way = new(12, 7), Seconds = 4 });
        ship.AddPicture("Sail", "raid/sail").At(-60, 66).Sized(270, 352);
        ship.AddCharacter("beast", "grandhog", "TAUNT").At(110, 14).Scaled(1.15f);
        ship.AddPicture("Fruit", "raid/crate").At(-170, -52).Sized(150, 139);
        ship.AddPicture("Raft", "raid/deck").At(0, -112).Sized(540, 96);
        made.AddText("Story", "TID_RAID_FTUE_STORY", 50, Kit.Brown).Sized(840, 130);
        AddStep(made, "Win", "pieces/token_raid", "TID_RAID_FTUE_TOKENS");
        AddStep(made, "Spend", "raid/shop", "TID_RAID_FTUE_SHOP");
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 460);
        made.AddTitle("TID_RAID_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    /// <summary>
    /// The text starts 186 from the left to leave room for the icon, which sits at 96 and is 124
    /// wide. Change these together.
    /// </summary>
    private static void AddStep(SceneObject made, string name, string picture, string textId)
    {
        var card = made.AddPicture(name, "ui/panel_inner").Sized(840, 158).Object;
        card.AddPicture("Icon", picture).Anchor(0, 0.5f).At(96, 2).Sized(124, 124).PreserveAspect = true;
        var text = card.AddText("Text", textId, 44, Kit.Brown).Fill(186, 16, 30, 16);
        text.BestFit = true;
        text.Align = TextAlign.Left;
    }
}
