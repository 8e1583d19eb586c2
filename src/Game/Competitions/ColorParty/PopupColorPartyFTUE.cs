using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>What counts at the party.</summary>
public sealed class PopupColorPartyFTUE : PopupExplanation
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorPartyFTUE>(static popup => popup.Dress(
        "TID_CP_TITLE", ("icons/goal_birds", "TID_CP_INFO_BIRDS"), ("icons/moves", "TID_CP_INFO_MOVES"), ("icons/present", "TID_CP_INFO_PRIZES")));
}
