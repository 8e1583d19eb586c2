/*
 * Lays out the streak popup and holds the parts that its flow moves. The template runs first and
 * fills the fields; the rows are not made here but put into the steps' holder at each opening,
 * after which FitSteps scales that holder to the room it has.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupMiniEventStreak
{
    private const float PanelWidth = 1070;
    private const float PanelHeight = 1590;
    private const float StepsHeight = 770;
    private const float StepGap = 18;

    /// <summary>
    /// Seconds in the order in which CoChange uses them. Together they are 1.5, the time from the
    /// speech bubble to the moment when the list shows the new step.
    /// </summary>
    private readonly float m_waitBetweenTalkAndBuff = 0.5f;
    private readonly float m_scaleDownDuration = 0.25f;
    private readonly float m_waitBetweenBuffAndScaleUp = 0.1f;
    private readonly float m_scaleUpDuration = 0.15f;
    private readonly float m_waitBetweenScaleUpAndStreakStep = 0.5f;

    private SceneObject m_buttonClose = null!;
    private SkeletonHatchlingGraphic m_hatchling = null!;
    private SceneObject m_stepInfoHolder = null!;
    private UITooltipSpawner m_speechSlot = null!;
    private Label m_debugText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupMiniEventStreak>(static popup =>
    {
        popup.m_showStatusBar = true;
        popup.ComesFromBelow();
        var made = popup.Object.Sized(PanelWidth, PanelHeight).At(0, -50);
        made.AddPanel();
        popup.AddStage(made);
        // The pivot is in the middle, so a holder that FitSteps makes smaller shrinks towards the
        // centre of its area.
        var steps = made.AddColumn("Steps", StepGap).Anchor(0.5f, 0).Pivot(0.5f, 0.5f).At(0, 56 + StepsHeight / 2).Sized(StreakStepInfo.RowWidth, StepsHeight);
        popup.m_stepInfoHolder = steps.Object;
        made.AddTitle("TID_STREAK_TITLE", 760);
        // Kept because Tick hides the button while closing is disabled.
        popup.m_buttonClose = made.AddCloseButton(popup.OnCloseButtonPressed).Object;
    });

    private void AddStage(SceneObject made)
    {
        var stage = made.AddPicture("Stage", "streak/stage").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -112).Object;
        MiniEventTimer.AddTo(stage, QuestConfig.MiniEventType.Streak, 46).Anchor(1, 1).At(-170, -54).Sized(280, 60);
        // Stays empty unless cheats are enabled, when Init writes the counts and benefits into it.
        m_debugText = stage.AddLabel("For testers", "", 20, Kit.Brown).Fill(24, 24, 560, 24);
        m_debugText.Align = TextAlign.Left;
        // It grows and shrinks about its feet.
        var place = stage.AddBox("Host").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 118).Sized(330, 330);
        m_hatchling = place.Add<SkeletonHatchlingGraphic>();
        place.Add(new Button()).Clicked += HatchlingTapped;
        m_speechSlot = stage.AddBox("Speech").Anchor(0.5f, 0).At(0, 400).Sized(10, 10).Add(new UITooltipSpawner
        {
            m_openDirection = UITooltipItem.OpenDirection.Up, m_tooltipWidth = 430, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 42,
        });
    }

    /// <summary>A server with more steps than fit gets smaller ones.</summary>
    private void FitSteps(int count)
    {
        // The last row has no gap after it. Six steps need 6 * 122 - 18 = 714 and keep their size;
        // eight need 958 and are scaled to about 0.8. The count must be at least 1, or the height
        // turns negative; Logic sees to that by being null for an empty list.
        float height = count * (StreakStepInfo.RowHeight + StepGap) - StepGap;
        m_stepInfoHolder.Transform.LocalScale = new Vector3(Math.Min(1, StepsHeight / height));
    }
}
