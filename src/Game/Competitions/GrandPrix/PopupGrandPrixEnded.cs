using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>The race is over: the final place, a trophy for the first three, and what the place is worth.</summary>
public sealed class PopupGrandPrixEnded : PopupFinalPlace
{
    private static readonly string[] s_trophySprites = ["grandPrix/trophy_1", "grandPrix/trophy_2", "grandPrix/trophy_3"];

    private Picture m_trophyImage = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGrandPrixEnded>(static popup => popup.Dress("TID_SME_GP_TITLE", made =>
    {
        popup.m_trophyImage = made.AddPicture("Trophy", s_trophySprites[0]).Sized(320, 340);
        popup.m_trophyImage.PreserveAspect = true;
        popup.m_trophyImage.Breathing();
        popup.AddPlace(made, 380);
        popup.NoReward.AddPicture("Cart", "grandPrix/cart_5").At(0, 75).Sized(230, 230).Breathing().PreserveAspect = true;
        popup.NoReward.AddText("Text", "TID_SME_GP_END_LOSE", 50, Kit.SoftBrown).At(0, -110).Sized(820, 130).BestFit = true;
    }));

    protected override void UpdateDisplay()
    {
        m_trophyImage.Object.SetActive(Rank is >= 1 and <= 3);
        if (Rank is >= 1 and <= 3)
            m_trophyImage.Sprite = Pictures.Get(s_trophySprites[Rank - 1]);
        base.UpdateDisplay();
    }
}
