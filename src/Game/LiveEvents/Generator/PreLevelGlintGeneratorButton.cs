using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The bird machine beside the goals of the next level.</summary>
public sealed class PreLevelGlintGeneratorButton : Component
{
    private Label m_streakStepText = null!;
    private Picture m_icon = null!;

    public static Template Template { get; } = new("Generator", static made =>
    {
        made.Sized(150, 150);
        var shown = made.Add<PreLevelGlintGeneratorButton>();
        var face = made.AddButton("Button", "ui/button_round", shown.OnPressed).Content!.Object;
        shown.m_icon = face.AddPicture("Icon", "icons/generator").Sized(96, 96).At(0, 8);
        shown.m_streakStepText = GlintGeneratorButton.AddNumber(face);
    }, isRect: true);

    public void OnPressed()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("glint_generator_event_button", "click", "open_glint_generator", "from_prelevel_screen");
        PopupManager.Instance!.GetPopup<PopupGlintGenerator>()?.Open();
    }

    protected override void OnFirstRun()
    {
        UpdateButtonLook();
        EventManager.ConnectFor(this, Events.GlintGeneratorStreakUpdated, UpdateButtonLook);
    }

    private void UpdateButtonLook()
    {
        if (MiniEventManager.Instance?.GlintGeneratorLogic is { } logic)
            GlintGeneratorButton.Show(m_streakStepText, m_icon, logic.StreakOfMachine);
    }
}
