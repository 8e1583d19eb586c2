using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How long the machine's streak is, and how many birds that makes.</summary>
public sealed class GlintStreak : Component
{
    /// <summary>Three of these leave a hair's breadth free.</summary>
    private const float ShareOfWin = 0.333f;

    private Label m_glintValueText = null!;
    private Label m_streakValueText = null!;
    private Picture m_glintProgressBarFill = null!;

    /// <summary>A card in the list of what a player would lose.</summary>
    internal static Template MakeCard(int streak) => new("Generator", made =>
    {
        made.Sized(256, 220);
        made.AddPicture("Card", "ui/goal_slot").Fill();
        made.AddPicture("Machine", "icons/generator").Sized(116, 116).At(-44, 42).Breathing(0.05f, 0.6f);
        var shown = made.Add<GlintStreak>();
        shown.m_glintValueText = made.AddLabel("Birds", "", 60, Kit.Cream).Sized(110, 80).At(66, 42).Outlined(Kit.Brown, 9);
        shown.AddBar(made, 220, 38, 30).At(0, -70);
        shown.m_streakValueText.Sized(232, 44).At(0, -34);
        shown.Show(streak);
    }, isRect: true);

    public static GlintStreak AddTo(SceneObject parent, float width)
    {
        var made = parent.AddPicture("Streak", "ui/panel_inner").Sized(width, 220).Object;
        var shown = made.Add<GlintStreak>();
        made.AddPicture("Bird", "icons/goal_birds").Anchor(0, 0.5f).At(108, 0).Sized(140, 140).PreserveAspect = true;
        shown.m_glintValueText = made.AddLabel("Birds", "", 104, Kit.Cream).Anchor(0, 0.5f).At(262, 0).Sized(190, 130).Outlined(Kit.Brown, 12);
        shown.AddBar(made, width - 440, 62, 46).Anchor(1, 0.5f).At(-(width - 440) / 2 - 44, -34);
        shown.m_streakValueText.Anchor(1, 0.5f).At(-(width - 440) / 2 - 44, 38).Sized(width - 420, 70);
        return shown;
    }

    public void Show(int streak)
    {
        if (streak == GlintGeneratorLogic.MaxStreak)
            m_streakValueText.SetText("TID_GLINT_GENERATOR_STREAK_INDICATOR_MAX");
        else
            m_streakValueText.SetText("TID_GLINT_GENERATOR_STREAK_INDICATOR", streak);
        m_glintValueText.Text = (streak * GlintGeneratorLogic.GLINT_STREAK_MULTIPLIER).ToString(CultureInfo.InvariantCulture);
        m_glintProgressBarFill.FillAmount = streak * ShareOfWin;
    }

    private Picture AddBar(SceneObject made, float width, float height, float textSize)
    {
        var back = made.AddPicture("Bar", "ui/bar_back").Sized(width, height);
        m_glintProgressBarFill = back.Object.AddPicture("Fill", "ui/bar_fill_pink").Fill(6, 8, 6, 6);
        m_streakValueText = made.AddLabel("Wins", "", textSize, Kit.Brown);
        m_streakValueText.BestFit = true;
        return back;
    }
}
