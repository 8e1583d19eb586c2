using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A node on the pass's way: pale until it is reached. It has a number, or the sign of the step that comes again.</summary>
public sealed class MilestoneNodeObject : Component
{
    private Label m_textMilestone = null!;
    private SceneObject m_repeatObject = null!;
    private SceneObject m_nodeGreen = null!;
    private Animator m_animator = null!;

    public static SceneObject AddTo(SceneObject parent, float size)
    {
        var made = parent.AddPicture("Node", "battlepass/node").Sized(size, size).Object;
        var node = made.Add<MilestoneNodeObject>();
        node.m_nodeGreen = made.AddPicture("Lit", "battlepass/node_lit").Fill().Object;
        node.m_repeatObject = made.AddPicture("Again", "icons/retry").Sized(size * 0.5f, size * 0.5f).Hidden().Object;
        node.m_textMilestone = made.AddLabel("Number", "", size * 0.42f, Kit.Cream).Fill(size * 0.16f, size * 0.16f, size * 0.16f, size * 0.14f).Outlined(Kit.Brown, size * 0.06f);
        node.m_textMilestone.BestFit = true;
        node.m_textMilestone.Wrap = false;
        node.m_animator = made.Add<Animator>().Load("eventNode");
        return made;
    }

    /// <param name="number">None for the step that comes again.</param>
    public void UpdateMilestoneText(string? number)
    {
        m_repeatObject.SetActive(number == null);
        m_textMilestone.Text = number ?? "";
    }

    public void SetNodeOn(bool isOn, bool showAnim)
    {
        m_nodeGreen.SetActive(isOn);
        if (!isOn || !showAnim)
            return;
        m_nodeGreen.Transform.SetScale(0);
        m_nodeGreen.ScaleTo(1, 0.25f).SetEase(Ease.OutBack);
        PlayFilled();
    }

    /// <summary>It jumps, and sparks fly.</summary>
    public void PlayFilled()
    {
        m_animator.Play("Node_Filled");
        ParticleEffect.Spawn("node_filled", Object.Transform.Position, Object);
        AudioWrapper.Instance.PostEvent("pass_node_filled");
    }
}
