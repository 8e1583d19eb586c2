using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>What a button says that can't be used yet. Pressed again, it says so once more, but not faster than one can read.</summary>
public sealed class ButtonBubble : Component
{
    private const float Cooldown = 2;
    private const float Width = 520;

    private Label m_text = null!;
    private Animator m_animator = null!;
    private bool m_isResting;

    /// <param name="side">1 beside a button at the screen's left edge, -1 beside one at the right, 0 above one in the middle.</param>
    public static ButtonBubble AddTo(SceneObject button, int side = 1)
    {
        var made = button.AddBox("Bubble").Anchor((side + 1) / 2f, side == 0 ? 1 : 0.5f).Pivot((1 - side) / 2f, side == 0 ? 0 : 0.5f).At(side * 14, side == 0 ? 14 : 0).Sized(Width, 150).Hidden();
        var bubble = made.Add<ButtonBubble>();
        made.AddPicture("Back", "ui/bubble").Fill();
        made.Add(new Button { Travel = 0 }).Clicked += bubble.OnPressed;
        made.Add(new DrawLayer { Layer = "Popups" });
        bubble.m_text = made.AddLabel("Text", "", 44, Kit.Brown).Fill(40, 24, 40, 20);
        bubble.m_text.BestFit = true;
        bubble.m_animator = made.Add<Animator>().Load("speechBubble");
        return bubble;
    }

    public void Say(string textId)
    {
        m_text.SetText(textId);
        if (!Object.ActiveSelf)
        {
            Object.SetActive(true);
            m_animator.Play("Open");
            return;
        }

        if (m_isResting)
            return;
        m_animator.SetTrigger("Reopen");
        m_isResting = true;
        Object.Delay(Cooldown, () => m_isResting = false);
    }

    public void OnPressed() => m_animator.SetTrigger("Pressed");

    /// <summary>Called by its animation.</summary>
    public void OnBubbleClosed() => Object.SetActive(false);

    /// <summary>Whoever leaves the screen meanwhile finds it silent.</summary>
    protected override void OnDisabled() => m_isResting = false;
}
