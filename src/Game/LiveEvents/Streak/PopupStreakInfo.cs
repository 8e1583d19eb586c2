/*
 * Explains the streak with three dressed hatchlings and a short text. The template makes the
 * hatchlings, and OnFirstRun dresses and animates them. Each way out stores the event's start time
 * before it closes.
 */
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.LiveEvents;

/// <summary>Tells once in each event what a streak brings.</summary>
public sealed class PopupStreakInfo : PopupBase
{
    /// <summary>
    /// One outfit for each hatchling by index, so this must be as long as the loop in the template.
    /// </summary>
    private static readonly string[] s_outfits = ["ch1_h1_outfit2", "ch1_h1_outfit6", "ch1_h1_outfit4"];

    private readonly List<SkeletonHatchlingGraphic> m_hatchlings = [];

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupStreakInfo>(static popup =>
    {
        var made = popup.Object.DressPopup(960, spacing: 28);
        popup.ComesFromBelow();
        var stage = made.AddPicture("Stage", "streak/stage").Sized(840, 534).Object;
        // The places are -230, 0 and 230; the middle one is larger and stands higher.
        for (int i = 0; i < 3; i++)
            popup.m_hatchlings.Add(stage.AddBox("Pip").At((i - 1) * 230, i == 1 ? -22 : -78).Sized(i == 1 ? 270 : 230, i == 1 ? 270 : 230).Add<SkeletonHatchlingGraphic>());
        made.AddText("Text", "TID_STREAK_INFO_TEXT", 46, Kit.Brown).Sized(800, 170);
        made.AddText("Lessons", "TID_STREAK_NOT_IN_LESSONS", 38, Kit.SoftBrown).Sized(800, 100);
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnButtonAwesomePressed, width: 480);
        made.AddTitle("TID_STREAK_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public void OnButtonAwesomePressed()
    {
        StoreStart();
        Sounds.ButtonPress();
        Close();
    }

    public override void OnCloseButtonPressed()
    {
        StoreStart();
        base.OnCloseButtonPressed();
    }

    public override void OnBackButtonPress()
    {
        StoreStart();
        base.OnBackButtonPress();
    }

    /// <summary>One after another, as the steps bring them, but side by side.</summary>
    protected override void OnFirstRun()
    {
        for (int i = 0; i < m_hatchlings.Count; i++)
        {
            m_hatchlings[i].SetWearer(s_outfits[i]);
            // Speeds of 0.9, 1 and 1.1 keep the loops from running in step.
            m_hatchlings[i].SkeletonGraphic.TimeScale = 0.9f + i * 0.1f;
            m_hatchlings[i].SetAnimation(0, i == 1 ? "LOOP_DANCE" : "LOOP_IDLE", true);
        }
    }

    /// <summary>
    /// StreakLogic.Restore compares this time with the event's and keeps the stored counts only if
    /// they match; otherwise it starts from 0.
    /// </summary>
    private static void StoreStart() => MiniEventManager.Instance?.StreakLogic?.StoreStart();
}
