using System.Collections.Concurrent;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The picture of a goal, ready to fly to the strip above the board.</summary>
public static class BoardGoal
{
    private static readonly ConcurrentDictionary<string, Template> s_templates = new();

    public static Template Template(string picture) => s_templates.GetOrAdd(picture, static picture => new Template("Goal", made =>
    {
        made.Add(new DrawLayer { Layer = BoardEffect.Layer, Order = 10 });
        made.Add(new Picture { Sprite = Pictures.Get(picture) });
        made.Add(new FlyingLevelGoal { m_levelGoalEffect = BoardEffect.Template("goal_arrives") });
    }));
}
