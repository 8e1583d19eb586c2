using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A bird, large, at the lower edge of the screen; what it says stands over its head.</summary>
public sealed class TutorialCharacterLayout : Component
{
    public const string TalkAnimName = "BASIC_TALK01";
    public const string IdleAnimName = "LOOP_IDLE01_COMPLETE";
    public const string AppearAnimName = "PYRRA_IN01";
    public const string DisappearAnimName = "PYRRA_OUT01";

    private const string Rig = "bird", Skin = "pyrra";
    private const float Size = 5.4f;

    public TutorialSpeechBubble m_speechBubble = null!;
    private Figure m_animatedCharacter = null!;

    public static TutorialCharacterLayout AddTo(SceneObject parent, bool isLeft)
    {
        float side = isLeft ? -1 : 1;
        var made = parent.AddBox(isLeft ? "Left" : "Right").Anchor(0.5f, 0).At(0, 0).Sized(0, 0);
        var layout = made.Add<TutorialCharacterLayout>();
        layout.m_animatedCharacter = made.AddCharacter(Rig, Skin, IdleAnimName).At(side * 330, 250).Scaled(Size);
        layout.m_animatedCharacter.IsFlipped = !isLeft;
        layout.m_speechBubble = TutorialSpeechBubble.AddTo(made, "Words", 860).Anchor(0.5f, 0.5f).Pivot(0.5f, 0).At(side * -90, 590);
        var tail = layout.m_speechBubble.Object.AddPicture("Tail", "ui/bubble_point").Anchor(0.5f, 0).Pivot(0.5f, 1).At(side * 200, 16);
        tail.Object.Add<LayoutElement>().Ignored = true;
        return layout;
    }

    public void AppearAnimation()
    {
        // Else it would begin where it stood last, in plain sight.
        m_animatedCharacter.Load(Rig, Skin);
        Play(AppearAnimName);
    }

    public void DisappearAnimation() => Play(DisappearAnimName);

    public void SpeakAnimation()
    {
        m_speechBubble.Object.SetActive(true);
        m_animatedCharacter.SetAnimation(0, TalkAnimName, loop: false);
        m_animatedCharacter.AddAnimation(0, IdleAnimName, loop: true);
    }

    private void Play(string animation)
    {
        m_speechBubble.Object.SetActive(false);
        m_animatedCharacter.SetAnimation(0, animation, loop: false);
    }
}
