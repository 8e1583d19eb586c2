using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Competitions;

/// <summary>The party is over. Who won nothing hears a kind word.</summary>
public sealed class PopupColorPartyEnded : PopupFinalPlace
{
    private TutorialSpeechBubble m_speechBubble = null!;
    private Figure m_animatedCharacter = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorPartyEnded>(static popup => popup.Dress("TID_CP_TITLE", made =>
    {
        popup.AddPlace(made, 520);
        popup.m_speechBubble = TutorialSpeechBubble.AddTo(popup.NoReward, "Words", 560).At(120, 110);
        var tail = popup.m_speechBubble.Object.AddPicture("Tail", "ui/bubble_point").Anchor(0.5f, 0).Pivot(0.5f, 1).At(-170, 16);
        tail.Object.Add<LayoutElement>().Ignored = true;
        popup.m_animatedCharacter = popup.NoReward.AddCharacter("bird", "pyrra", TutorialCharacterLayout.IdleAnimName).At(-250, -130).Scaled(2.6f);
    }));

    protected override void UpdateDisplay()
    {
        if (Rewards.Length == 0)
        {
            m_animatedCharacter.SetAnimation(0, TutorialCharacterLayout.TalkAnimName, loop: false);
            m_animatedCharacter.AddAnimation(0, TutorialCharacterLayout.IdleAnimName, loop: true);
            m_speechBubble.SetText(Localizer.Localize("TID_SME_GP_END_LOSE"), showTapIndicator: false);
        }

        base.UpdateDisplay();
    }
}
