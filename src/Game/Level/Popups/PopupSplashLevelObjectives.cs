using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The goals of the level, shown for a moment before it starts. A touch sends it off at once.</summary>
public sealed partial class PopupSplashLevelObjectives : PopupBase
{
    private const float ShownSeconds = 0.75f;

    public void Open(int levelNumber) => Open();

    public override void DebugOpen()
    {
        Localizer.Instance?.SetToken("LEVEL", "7");
        Open();
        GoalRow.FillForDebug(m_goals, GoalSize);
    }

    protected override void UpdateView() => ShowGoals();

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        StartRoutine(CloseSoon());
    }

    protected override void OnExitClosing()
    {
        GameHUD.Instance?.m_objectivesPanel?.m_objectives.ForEach(static goal => goal.Swing());
        base.OnExitClosing();
    }

    private IEnumerator CloseSoon()
    {
        float end = World.Time.RealTime + ShownSeconds;
        while (World.Time.RealTime < end && !World.Input.IsPressed)
            yield return null;
        if (IsOpened)
            Close();
    }
}
