using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// The goals of the level, shown for a moment before it starts. Then they fly to the strip above the board. A touch sends them off
/// at once.
/// </summary>
public sealed partial class PopupSplashLevelObjectives : PopupBase
{
    private const float SecondsBetweenFlights = 0.15f;

    private const float ScaleOnArrival = 0.7f;

    private const float FirstGoalDelay = 0.18f;
    private const float SecondsBetweenGoals = 0.14f;
    private const float GoalSeconds = 0.26f;

    /// <summary>Where goals fly to when there is no strip, in parts of the game area.</summary>
    private static readonly Vector2 s_elsewhere = new(0.7f, 0.9f);

    public float m_objectiveFlyTime = 0.8f;
    public float m_autoCloseDelay = 2;
    public Ease m_flyTween = Ease.InOutQuad;

    private readonly List<FlyingObjectiveIcon> m_objectiveIcons = [];
    private int m_levelIndex;
    private bool m_isHurried;
    private float m_lastLanding;

    /// <summary>The popup may have left long since.</summary>
    public bool AreGoalsFlying => World.Time.Time < m_lastLanding;

    /// <summary>Counted from 0.</summary>
    public void Open(int levelNumber)
    {
        m_levelIndex = levelNumber;
        m_isHurried = false;
        Open();
    }

    public void DebugSetAutoCloseDelay(float seconds) => m_autoCloseDelay = seconds;

    public override void DebugOpen() => Open(6);

    protected override void UpdateView()
    {
        base.UpdateView();
        m_titleController.Refresh();
        m_decoration.Refresh();
        UpdateTitleText();
        for (int i = m_objectiveParent.Children.Count - 1; i >= 0; i--)
            m_objectiveParent.Children[i].RemoveNow();
        m_objectiveIcons.Clear();
        var goals = PopupOutOfTurns.ConvertLevelObjectivesIntoUIObjectives();
        foreach (var goal in goals)
            PopIn(AddGoal(goal, goals.Count));
    }

    protected override void Tick()
    {
        m_isHurried |= World.Input.IsPressed;
        base.Tick();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        StartRoutine(CloseSoon());
    }

    /// <summary>The popup leaves once the last goal has taken off.</summary>
    protected override void OnEnterClosing()
    {
        float delay = 0;
        for (int i = 0; i < m_objectiveIcons.Count; i++)
        {
            var goal = GameHUD.Instance?.m_objectivesPanel?.GetObjective(i);
            if (GameHUD.Instance != null && goal?.AnimatedPivot == null)
                continue;
            delay += SecondsBetweenFlights;
            var target = goal?.AnimatedPivot?.Position ?? Camera.Interface.ViewportToWorld(s_elsewhere);
            Fly(m_objectiveIcons[i], target with { Z = 0 }, delay, goal);
        }

        m_lastLanding = delay > 0 ? World.Time.Time + delay + m_objectiveFlyTime : 0;
        Object.Delay(delay, base.OnEnterClosing);
    }

    /// <summary>One after another, while the popup comes to rest.</summary>
    private void PopIn(FlyingObjectiveIcon icon)
    {
        float delay = FirstGoalDelay + m_objectiveIcons.Count * SecondsBetweenGoals;
        m_objectiveIcons.Add(icon);
        icon.Flyingroot.Scaled(0).Delay(delay, () => icon.Flyingroot.ScaleTo(1, GoalSeconds).SetEase(Ease.OutBack));
    }

    private void UpdateTitleText()
    {
        int number = 1 + LevelRoad.Current.ShownIndex(m_levelIndex);
        m_levelText.SetText(() => LevelDecoration.TitleOf(number));
        m_decoration.ShowNumber(number);
    }

    /// <summary>Outlives the popup.</summary>
    private void Fly(FlyingObjectiveIcon icon, Vector3 target, float delay, ObjectiveInfo? goal)
    {
        var flying = icon.Flyingroot;
        flying.SetParent(Object.Parent);
        flying.Delay(delay, () =>
        {
            icon.LabelVisible = false;
            flying.ScaleTo(ScaleOnArrival, m_objectiveFlyTime).SetEase(m_flyTween);
            flying.MovePath([flying.Transform.Position, Vector3.Zero, Vector3.Zero, target], m_objectiveFlyTime).SetEase(m_flyTween).OnComplete(() =>
            {
                if (goal is { IsAlive: true })
                    goal.Swing();
                flying.Remove();
            });
        });
    }

    private IEnumerator CloseSoon()
    {
        float end = World.Time.Time + m_autoCloseDelay;
        while (World.Time.Time < end && !m_isHurried)
            yield return null;
        if (IsOpened)
            Close();
    }
}
