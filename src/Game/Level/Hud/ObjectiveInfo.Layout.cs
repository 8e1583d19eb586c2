using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class ObjectiveInfo
{
    public const float Width = 196;

    private Label m_counter = null!;
    private Picture m_check = null!;
    private SceneObject m_highlight = null!;

    public void SetObjectiveHighlight(bool isOn) => m_highlight.SetActive(isOn);

    /// <summary>Makes the goal bigger for a moment.</summary>
    public void Swell(float scale) => Object.GetOrAdd<Swelling>().Start(scale);

    private void Dress()
    {
        var made = Object.Sized(Width, 226);
        m_highlight = made.AddPicture("Highlight", "ui/glow", Color.FromHex("FFD23F")).Sized(300, 300).Breathing(0.12f, 0.5f).Hidden().Object;
        made.AddPicture("Slot", "ui/goal_slot").Sized(184, 190).At(0, 12);
        Look.AddTo(made, 138).At(0, 26);
        m_counter = made.AddLabel("Counter", "", 94, Kit.Cream).Sized(Width + 20, 110).At(0, -66).Outlined(Kit.Brown, 11);
        m_counter.BestFit = true;
        m_counter.Wrap = false;
        m_check = made.AddPicture("Check", "ui/check").Sized(128, 128).At(34, -48).Hidden();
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
