using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>How the race goes.</summary>
public sealed class PopupGrandPrixFTUE : PopupExplanation
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGrandPrixFTUE>(static popup => popup.Dress(
        "TID_SME_GP_TITLE", ("grandPrix/button", "TID_SME_GP_INFO_LEVELS"), ("grandPrix/cart_2", "TID_SME_GP_INFO_CART"), ("grandPrix/trophy_1", "TID_SME_GP_INFO_PRIZES")));
}
