using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The super streak on the island, with its number.</summary>
public sealed class SuperStreakButton : EventButton
{
    private Label m_streakStepText = null!;

    public static Template Template { get; } = Make<SuperStreakButton>("Super streak", "icons/super_streak", dress: static button =>
        button.m_streakStepText = AddNumber(button.Face));

    private static SuperStreakLogic? Logic => MiniEventManager.Instance?.SuperStreakLogic;

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("super_streak_event_button", "click", "open_super_streak", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupMiniEventSuperStreak>()?.Open(null);
    }

    public void UpdateButtonLook(bool showPrevious)
    {
        if (Logic is { } logic)
            m_streakStepText.SetText("TID_SUPER_STREAK_NUMBER", showPrevious ? logic.LastStreak : logic.CurrentStreak);
    }

    public IEnumerator CoPlayEntryEvent()
    {
        yield return CoShowGain(1);
        UpdateButtonLook(showPrevious: false);
    }

    internal static Label AddNumber(SceneObject face)
    {
        var number = face.AddText("Number", "", 48, Kit.Cream).At(0, -52).Sized(130, 62).Outlined(Kit.Brown, 8);
        number.BestFit = true;
        return number;
    }

    protected override void OnFirstRun()
    {
        UpdateButtonLook(GameManager.Instance is { IsGoingHomeAfterBattle: true, ShowIncreaseSuperStreak: true } && Logic is { } logic && logic.LastStreak < logic.CurrentStreak);
        EventManager.ConnectFor(this, Events.CurrentSuperStreakUpdated, OnCurrentStreakUpdated);
    }

    private void OnCurrentStreakUpdated() => UpdateButtonLook(showPrevious: false);
}
