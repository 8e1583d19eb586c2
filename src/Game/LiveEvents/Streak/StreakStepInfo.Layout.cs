/*
 * Builds the two looks of a streak step: Row, a wide line for lists, and Card, a small one for the
 * stakes. Both templates fill the same fields, so code that sets a step's values needn't know
 * which look it has. AddBirds makes the bird pictures for both.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class StreakStepInfo
{
    /// <summary>
    /// Shared with the popup, which sizes its column by the width and works out its scale from the
    /// height.
    /// </summary>
    internal const float RowWidth = 800;
    internal const float RowHeight = 104;

    /// <summary>
    /// Fixes the number of pictures in each step, so a benefit with more boosters has no place for
    /// the rest.
    /// </summary>
    private const int MostBirds = 3;

    private readonly Picture[] m_boosterImages = new Picture[MostBirds];
    /// <summary>
    /// Set by the templates, so a step has to be made from one of them.
    /// </summary>
    private SceneObject m_glow = null!;
    private SceneObject m_tick = null!;
    private SceneObject m_flame = null!;
    private OpacityGroup m_canvasGroup = null!;
    private Label m_streakStepText = null!;
    private SceneObject m_scoreBonus = null!;
    private Label m_scoreBonusText = null!;

    /// <summary>A line of the list of steps.</summary>
    internal static Template Row { get; } = new("Step", static made =>
    {
        made.Sized(RowWidth, RowHeight);
        var step = made.Add<StreakStepInfo>();
        step.m_glow = made.AddPicture("Glow", "gifts/card_today").Fill(-10, -10, -10, -10).Object;
        var row = made.AddPicture("Card", "ui/panel_inner").Fill().Object;
        step.m_canvasGroup = row.Add<OpacityGroup>();
        step.m_tick = row.AddPicture("Tick", "ui/check").Anchor(0, 0.5f).Sized(62, 62).At(48, 0).Object;
        // Takes nearly the same place as the tick, so there is room for one of the two at a time.
        // The icon's name is read from GameData when the row is built.
        step.m_flame = row.AddPicture("Flame", GameData.Instance?.m_streakIcon).Anchor(0, 0.5f).Sized(72, 72).At(50, 4).Object;
        // The margins keep the name clear of the flame on the left and the feathers on the right.
        // As it may not wrap, a long name is fitted by its size.
        step.m_streakStepText = row.AddText("Name", "", 46, Kit.Brown).Fill(88, 0, 438, 0);
        step.m_streakStepText.Align = TextAlign.Left;
        step.m_streakStepText.Wrap = false;
        step.m_streakStepText.BestFit = true;
        step.m_scoreBonus = row.AddRow("Feathers", 4).Anchor(1, 0.5f).Sized(160, 80).At(-350, 0).Object;
        step.m_scoreBonusText = step.m_scoreBonus.AddLabel("Count", "", 40, Kit.Brown).Sized(92, 60);
        step.m_scoreBonus.AddPicture("Feather", "icons/campaign_token").Sized(58, 58);
        // Aligned to the right, so one or two birds stand at the row's end and not in the middle
        // of their box.
        step.AddBirds(row, 82).Anchor(1, 0.5f).Sized(270, 90).At(-160, 0).Alignment = new Vector2(1, 0.5f);
    }, isRect: true);

    /// <summary>A card among the things that could be lost.</summary>
    internal static Template Card { get; } = new("Streak", static made =>
    {
        made.Sized(256, 220);
        var step = made.Add<StreakStepInfo>();
        step.m_canvasGroup = made.Add<OpacityGroup>();
        made.AddPicture("Card", "ui/goal_slot").Fill();
        // The card shows no glow, tick or flame. Empty boxes fill these fields, so switching them
        // on or off works as in a row and draws nothing.
        step.m_glow = made.AddBox("Glow");
        step.m_tick = made.AddBox("Tick");
        step.m_flame = made.AddBox("Flame");
        step.AddBirds(made, 88).Sized(236, 96).At(0, 52);
        step.m_streakStepText = made.AddText("Name", "", 42, Kit.Cream).Sized(230, 54).At(0, -12).Outlined(Kit.Brown, 7);
        step.m_streakStepText.BestFit = true;
        step.m_scoreBonus = made.AddRow("Feathers", 2).Sized(160, 44).At(0, -56).Object;
        step.m_scoreBonusText = step.m_scoreBonus.AddLabel("Count", "", 32, Kit.Brown).Sized(80, 40);
        step.m_scoreBonus.AddPicture("Feather", "icons/campaign_token").Sized(42, 42);
    }, isRect: true);

    /// <summary>
    /// The pictures are made without a sprite and kept by position, to be filled when the step gets
    /// its benefit.
    /// </summary>
    private LineLayout AddBirds(SceneObject parent, float size)
    {
        // The negative gap lets neighbours overlap: three birds of 82 take 3 * 82 - 2 * 8 = 230,
        // which fits the row's box of 270.
        var birds = parent.AddRow("Birds", -8);
        for (int i = 0; i < MostBirds; i++)
            m_boosterImages[i] = birds.Object.AddPicture("Bird").Sized(size, size);
        return birds;
    }
}
