using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The party is over. Who won nothing hears a kind word; a tap anywhere closes it then.</summary>
public sealed class PopupColorPartyEnded : PopupCompetitionReward
{
    private int m_rank;
    private Label m_rankText = null!;
    private SceneObject m_noRewardContainer = null!;
    private TutorialSpeechBubble m_speechBubble = null!;
    private Figure m_animatedCharacter = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorPartyEnded>(static popup => popup.Dress("TID_CP_TITLE", made =>
    {
        popup.m_rankText = made.AddText("Place", "", 60, Kit.Brown).Sized(840, 90).GrowingDown();
        popup.m_noRewardContainer = made.AddBox("No reward").Sized(840, 520).Hidden();
        popup.m_speechBubble = TutorialSpeechBubble.AddTo(popup.m_noRewardContainer, "Words", 560).At(120, 110);
        var tail = popup.m_speechBubble.Object.AddPicture("Tail", "ui/bubble_point").Anchor(0.5f, 0).Pivot(0.5f, 1).At(-170, 16);
        tail.Object.Add<LayoutElement>().Ignored = true;
        popup.m_animatedCharacter = popup.m_noRewardContainer.AddCharacter("bird", "pyrra", TutorialCharacterLayout.IdleAnimName).At(-250, -130).Scaled(2.6f);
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
        {
            m_animatedCharacter.SetAnimation(0, TutorialCharacterLayout.TalkAnimName, loop: false);
            m_animatedCharacter.AddAnimation(0, TutorialCharacterLayout.IdleAnimName, loop: true);
            m_speechBubble.SetText(Localizer.Localize("TID_SME_GP_END_LOSE"), showTapIndicator: false);
        }

        base.UpdateDisplay();
    }
}
