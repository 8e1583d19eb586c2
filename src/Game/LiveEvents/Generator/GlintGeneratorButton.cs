using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The bird machine on the island and in the scenes of quests, with the birds that it gives when it is full.</summary>
public sealed class GlintGeneratorButton : WinsInRowButton
{
    private Label m_streakStepText = null!;
    private Picture m_icon = null!;

    public static Template Template { get; } = Make<GlintGeneratorButton>("Generator", "icons/generator", dress: static button =>
    {
        button.m_icon = button.Face.Find("Icon")!.Get<Picture>()!;
        button.m_streakStepText = AddNumber(button.Face);
    });

    protected override (int Last, int Now)? Streak => GlintGeneratorLogic.Running is { } logic ? (logic.LastStreak, logic.CurrentStreak) : null;

    protected override Events Updated => Events.GlintGeneratorStreakUpdated;

    protected override int GainOfWin => GlintGeneratorLogic.GLINT_STREAK_MULTIPLIER;

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("glint_generator_event_button", "click", "open_glint_generator", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupGlintGenerator>()?.Open();
    }

    internal static Label AddNumber(SceneObject face)
    {
        var number = face.AddLabel("Birds", "", 48, Kit.Cream).At(0, -52).Sized(130, 62).Outlined(Kit.Brown, 8);
        number.Wrap = false;
        return number;
    }

    internal static void Show(Label number, Picture icon, int streak)
    {
        number.SetText("TID_GLINT_GENERATOR_BTN_INDICATOR", streak * GlintGeneratorLogic.GLINT_STREAK_MULTIPLIER);
        icon.IsGrey = streak == 0;
    }

    protected override void Show(int streak) => Show(m_streakStepText, m_icon, streak);
}
