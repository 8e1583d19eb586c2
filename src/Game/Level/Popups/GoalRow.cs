using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The goals of the running level in a popup, each with what is left of it.</summary>
internal static class GoalRow
{
    public static void Fill(SceneObject row, float size, bool isOpenOnly)
    {
        for (int i = row.Children.Count - 1; i >= 0; i--)
            row.Children[i].RemoveNow();
        var goals = GameHUD.Instance?.m_objectivesPanel?.m_objectives ?? [];
        size = Math.Min(size, row.Rect.Width / Math.Max(1, goals.Count) - 40);
        foreach (var goal in goals)
        {
            if (isOpenOnly && goal.IsCompleted)
                continue;
            var shown = row.AddBox("Goal").Sized(size + 16, size * 1.35f);
            goal.Look.AddTo(shown, size).At(0, size * 0.16f);
            shown.AddLabel("Count", Math.Max(0, goal.m_currentValue).ToString(), size * 0.5f, Kit.Cream)
                .Sized(size + 30, size * 0.6f).At(0, -size * 0.44f).Outlined(Kit.Brown, 10);
        }
    }
}
