using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class ObjectiveInfo
{
    public const float Width = 176;

    private Label m_counter = null!;
    private Picture m_check = null!;
    private SceneObject m_highlight = null!;
    private Tween? m_swell;

    public void SetObjectiveHighlight(bool isOn) => m_highlight.SetActive(isOn);

    /// <summary>Makes the goal bigger for a moment.</summary>
    public void Swell(float scale)
    {
        m_swell?.Cancel();
        m_swell = Object.ScaleTo(scale, 0.07f).SetEase(Ease.OutQuad).OnComplete(
            () => m_swell = Object.ScaleTo(1, 0.32f).SetEase(Ease.OutBack, 1.4f));
    }

    private void Dress()
    {
        var made = Object.Sized(Width, 196);
        m_highlight = made.AddPicture("Highlight", "ui/glow", Color.FromHex("FFD23F")).Sized(300, 300).Breathing(0.12f, 0.5f).Hidden().Object;
        made.AddPicture("Slot", "ui/goal_slot").Sized(164, 170).At(0, 8);
        Look.AddTo(made, 118).At(0, 20);
        m_counter = made.AddLabel("Counter", "", 74, Kit.Cream).Sized(Width, 84).At(0, -58).Outlined(Kit.Brown, 9);
        m_counter.BestFit = true;
        m_counter.Wrap = false;
        m_check = made.AddPicture("Check", "ui/check").Sized(112, 112).At(30, -42).Hidden();
    }

    private void Show()
    {
        m_counter.Text = Math.Max(0, m_currentValue).ToString();
        m_counter.Object.SetActive(!IsCompleted);
        m_check.Object.SetActive(IsCompleted);
    }

    private void Celebrate()
    {
        AudioWrapper.Instance.PostEvent("ui_levelgoal_reached");
        m_check.Transform.SetScale(0.2f);
        m_check.Object.ScaleTo(1, 0.4f).SetEase(Ease.OutBack, 1.8f);
        HudEffect.Play("goal_reached", Transform.Position);
        GameHUD.Instance?.Cheer();
    }
}
