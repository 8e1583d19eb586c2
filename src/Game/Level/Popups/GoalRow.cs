using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The goals of a level in a popup, each with what is left of it.</summary>
internal static class GoalRow
{
    /// <summary>The goals of the running level.</summary>
    public static void Fill(SceneObject row, float size, bool isOpenOnly)
    {
        var goals = GameHUD.Instance?.m_objectivesPanel?.m_objectives ?? [];
        size = Math.Min(size, row.Rect.Width / Math.Max(1, goals.Count) - 40);
        Fill(row, size, goals.Where(goal => !isOpenOnly || !goal.IsCompleted).Select(goal => (goal.Look, goal.m_currentValue)));
    }

    /// <summary>Made-up ones, for a look at a popup without its level.</summary>
    public static void FillForDebug(SceneObject row, float size) => Fill(row, size,
    [
        (GoalLook.Of(ObjectiveInfo.ObjectiveType.Matchable, TileObject.Type.Matchable1), 24),
        (GoalLook.Of(ObjectiveInfo.ObjectiveType.Mud, default), 8),
        (GoalLook.OfEnemies([TileObject.Type.Enemy1, TileObject.Type.Enemy3]), 3),
    ]);

    private static void Fill(SceneObject row, float size, IEnumerable<(GoalLook Look, int Left)> goals)
    {
        for (int i = row.Children.Count - 1; i >= 0; i--)
            row.Children[i].RemoveNow();
        foreach (var (look, left) in goals)
        {
            var shown = row.AddBox("Goal").Sized(size + 16, size * 1.35f);
            look.AddTo(shown, size).At(0, size * 0.16f);
            shown.AddLabel("Count", Math.Max(0, left).ToString(), size * 0.5f, Kit.Cream)
                .Sized(size + 30, size * 0.6f).At(0, -size * 0.44f).Outlined(Kit.Brown, 10);
        }
    }
}
