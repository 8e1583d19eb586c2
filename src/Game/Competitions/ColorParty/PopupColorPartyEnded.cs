using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The party is over. Who won nothing hears a kind word; a tap anywhere closes it then.</summary>
public sealed class PopupColorPartyEnded : PopupCompetitionReward
{
    private int m_rank;
    private Label m_rankText = null!;
    private SceneObject m_noRewardContainer = null!;
    private Figure m_animatedCharacter = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorPartyEnded>(static popup => popup.Dress("TID_CP_TITLE", made =>
    {
        popup.m_rankText = made.AddText("Place", "", 60, Kit.Brown).Sized(840, 90).GrowingDown();
        popup.m_noRewardContainer = made.AddBox("No reward").Sized(840, 520).Hidden();
        var bubble = popup.m_noRewardContainer.AddPicture("Bubble", "ui/bubble").At(130, 120).Sized(540, 240).Object;
        bubble.AddText("Words", "TID_SME_GP_END_LOSE", 50, Kit.Brown).Fill(36, 30, 36, 36).BestFit = true;
        popup.m_animatedCharacter = popup.m_noRewardContainer.AddCharacter("bird", "pyrra", "IDLE");
        popup.m_animatedCharacter.Object.At(-230, -210);
        popup.m_animatedCharacter.Object.Transform.SetScale(1.5f);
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
        if (Rewards.Length == 0)
            m_animatedCharacter.SetAnimation(0, "CHEER_1", false);
        base.UpdateDisplay();
    }
}
