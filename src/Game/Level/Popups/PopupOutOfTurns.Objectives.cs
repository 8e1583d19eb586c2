namespace Plumora.Game.Level;

public sealed partial class PopupOutOfTurns
{
    /// <summary>A goal as the popups show it.</summary>
    public sealed record LevelObjectiveModel(GoalLook icon, int goalCount, int collectedCount);

    /// <summary>The goals of the running level; made-up ones without a level.</summary>
    public static List<LevelObjectiveModel> ConvertLevelObjectivesIntoUIObjectives() => GameHUD.Instance?.m_objectivesPanel is { } panel
        ? [.. panel.m_objectives.Select(static goal => new LevelObjectiveModel(goal.Look, goal.CalcCurrentValue(), 0))]
        :
        [
            new(GoalLook.Of(ObjectiveInfo.ObjectiveType.Matchable, Board.TileObject.Type.Matchable1), 24, 0),
            new(GoalLook.Of(ObjectiveInfo.ObjectiveType.Mud, default), 8, 0),
            new(GoalLook.OfEnemies([Board.TileObject.Type.Enemy1, Board.TileObject.Type.Enemy3]), 3, 0),
        ];
}
