using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How the hunt goes.</summary>
public sealed class PopupTreasureHuntFTUE : PopupExplanation
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHuntFTUE>(static popup => popup.Dress(
        "TID_TREASUREHUNT_TITLE", ("icons/treasure_hunt_dice", "TID_TREASUREHUNT_RULE_DICE"), ("icons/present", "TID_TREASUREHUNT_RULE_GIFTS"), ("treasureHunt/step_start", "TID_TREASUREHUNT_RULE_LAPS")));
}
