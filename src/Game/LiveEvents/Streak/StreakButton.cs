/*
 * Puts the streak on an island button, with a hatchling in the step's outfit and the step's
 * number. It hands its base class the last seen and the current streak and the event that tells of
 * changes, while Show draws the number it is given.
 */
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.LiveEvents;

/// <summary>The streak on the island: who presents the step that the player has reached.</summary>
public sealed class StreakButton : WinsInRowButton
{
    private Picture m_icon = null!;
    private Label m_streakStepText = null!;

    public static Template Template { get; } = Make<StreakButton>("Streak", "icons/streak", dress: static button =>
    {
        // Moved up from the middle to make room for the number below.
        button.m_icon = button.Face.Find("Icon")!.Get<Picture>()!.Sized(122, 122).At(0, 14);
        button.m_streakStepText = button.Face.AddText("Step", "", 32, Kit.Cream).At(0, -62).Sized(160, 44).Outlined(Kit.Brown, 6);
        button.m_streakStepText.BestFit = true;
    });

    /// <summary>
    /// Null without a running streak that has steps. Show takes Running for granted, so it may be
    /// called only while this has a value.
    /// </summary>
    protected override (int Last, int Now)? Streak => StreakLogic.Running is { } logic ? (logic.LastStreak, logic.CurrentStreak) : null;

    protected override Events Updated => Events.CurrentStreakUpdated;

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        AudioWrapper.Instance.PostEvent("ui_menuopen_sparkle");
        GameAnalytics.UIAction("streak_event_button", "click", "open_streak", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupMiniEventStreak>()?.Open();
    }

    protected override void Show(int streak)
    {
        string outfit = StreakLogic.Running!.BenefitOf(streak).outfitId;
        // If there is no thumbnail, the picture stays as it was, at first the template's icon.
        if (HatchlingThumbnailCache.Instance?.GetThumbnail(IslandData.Instance?.GetHatchlingInfoByOutfitId(outfit)?.stringId, outfit) is { } picture)
            m_icon.Sprite = picture;
        m_streakStepText.SetText("TID_STREAK_NUMBER", streak);
    }
}
