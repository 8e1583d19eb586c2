using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How long the streak is, and how long others were.</summary>
public sealed class PopupSuperStreakStats : PopupBase
{
    private Label m_currentStreakText = null!;
    private Label m_currentHighestStreakText = null!;
    private Label m_lifetimeHighestStreakText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSuperStreakStats>(static popup =>
    {
        var made = popup.Object.DressPopup(820, spacing: 20);
        popup.ComesFromBelow();
        // Whoever opens it dims itself.
        popup.m_overlayType = PopupManager.OverlayType.Invisible;
        popup.m_currentStreakText = AddLine(made, "Now", "TID_SUPER_STREAK_STATS_NOW", "icons/super_streak");
        popup.m_currentHighestStreakText = AddLine(made, "Event", "TID_SUPER_STREAK_STATS_EVENT", "icons/star");
        popup.m_lifetimeHighestStreakText = AddLine(made, "Ever", "TID_SUPER_STREAK_STATS_EVER", "icons/trophy");
        made.AddTitle("TID_SUPER_STREAK_TITLE", 620);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    /// <param name="onClosed">Once it has gone.</param>
    public void Open(Action? onClosed)
    {
        m_onExitClosing = onClosed;
        Open();
    }

    public override void DebugOpen()
    {
        MadeUpSuperStreak.Schedule();
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        if (MiniEventManager.Instance?.SuperStreakLogic is not { } logic)
            return;
        m_currentStreakText.Text = logic.CurrentStreak.ToString(CultureInfo.InvariantCulture);
        m_currentHighestStreakText.Text = logic.CurrentHighestStreak.ToString(CultureInfo.InvariantCulture);
        m_lifetimeHighestStreakText.Text = logic.LifetimeHighestStreak.ToString(CultureInfo.InvariantCulture);
    }

    private static Label AddLine(SceneObject made, string name, string textId, string icon)
    {
        var line = made.AddPicture(name, "ui/panel_inner").Sized(700, 140).Object;
        line.AddPicture("Icon", icon).Anchor(0, 0.5f).Sized(100, 100).At(80, 0);
        var text = line.AddText("Text", textId, 46, Kit.Brown).Fill(150, 10, 180, 10);
        text.Align = TextAlign.Left;
        text.BestFit = true;
        var number = line.AddLabel("Number", "0", 72, Kit.Cream).Anchor(1, 0.5f).Sized(150, 100).At(-96, 0).Outlined(Kit.Brown, 10);
        number.BestFit = true;
        return number;
    }
}
