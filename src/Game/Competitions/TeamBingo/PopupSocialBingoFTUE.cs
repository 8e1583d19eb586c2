using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>How bingo is played in teams.</summary>
public sealed class PopupSocialBingoFTUE : PopupExplanation
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSocialBingoFTUE>(static popup => popup.Dress(
        "TID_SB_TITLE", ("pieces/token_bingo", "TID_SB_INFO_BINGO"), ("teamBingo/team", "TID_SB_INFO_TEAM"), ("icons/present", "TID_SB_INFO_GIFTS")));
}
