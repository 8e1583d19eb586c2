using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The race is over: the final place, a trophy for the first three, and what the place is worth.</summary>
public sealed class PopupGrandPrixEnded : PopupCompetitionReward
{
    private static readonly string[] s_trophySprites = ["grandPrix/trophy_1", "grandPrix/trophy_2", "grandPrix/trophy_3"];

    private int m_rank;
    private Label m_rankText = null!;
    private Picture m_trophyImage = null!;
    private SceneObject m_noRewardContainer = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGrandPrixEnded>(static popup => popup.Dress("TID_SME_GP_TITLE", made =>
    {
        popup.m_trophyImage = made.AddPicture("Trophy", s_trophySprites[0]).Sized(320, 340);
        popup.m_trophyImage.PreserveAspect = true;
        popup.m_trophyImage.Breathing();
        popup.m_rankText = made.AddText("Place", "", 60, Kit.Brown).Sized(840, 90).GrowingDown();
        popup.m_noRewardContainer = made.AddBox("No reward").Sized(840, 560).Hidden();
        popup.m_noRewardContainer.AddPicture("Cart", "grandPrix/cart_5").At(0, 165).Sized(230, 230).Breathing().PreserveAspect = true;
        popup.m_noRewardContainer.AddText("Text", "TID_SME_GP_END_LOSE", 50, Kit.SoftBrown).At(0, -20).Sized(820, 130).BestFit = true;
        popup.m_noRewardContainer.AddTextButton("Great", "TID_BTN_GREAT", popup.OnButtonClaim, width: 480).At(0, -196);
    }));

    public void UpdateModel(int rank, GachaGiftItem[] rewards)
    {
        m_rank = rank;
        UpdateModel(rewards);
    }

    public override void DebugOpen()
    {
        UpdateModel(69, Samples);
        Open();
    }

    protected override void UpdateDisplay()
    {
        m_rankText.SetText("TID_SME_GP_END_POSITION", m_rank);
        m_noRewardContainer.SetActive(Rewards.Length == 0);
        m_trophyImage.Object.SetActive(m_rank is >= 1 and <= 3);
        if (m_rank is >= 1 and <= 3)
            m_trophyImage.Sprite = Pictures.Get(s_trophySprites[m_rank - 1]);
        base.UpdateDisplay();
    }
}
