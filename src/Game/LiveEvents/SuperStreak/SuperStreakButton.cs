using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The super streak on the island, with its number.</summary>
public sealed class SuperStreakButton : WinsInRowButton
{
    private Label m_streakStepText = null!;

    public static Template Template { get; } = Make<SuperStreakButton>("Super streak", "icons/super_streak", dress: static button =>
        button.m_streakStepText = AddNumber(button.Face));

    protected override (int Last, int Now)? Streak => SuperStreakLogic.Running is { } logic ? (logic.LastStreak, logic.CurrentStreak) : null;

    protected override Events Updated => Events.CurrentSuperStreakUpdated;

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("super_streak_event_button", "click", "open_super_streak", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupMiniEventSuperStreak>()?.Open(null);
    }

    internal static Label AddNumber(SceneObject face)
    {
        var number = face.AddText("Number", "", 48, Kit.Cream).At(0, -52).Sized(130, 62).Outlined(Kit.Brown, 8);
        number.BestFit = true;
        return number;
    }

    protected override void Show(int streak) => m_streakStepText.SetText("TID_SUPER_STREAK_NUMBER", streak);
}
