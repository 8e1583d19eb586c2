using System.Collections.Concurrent;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The picture of a goal, ready to fly to the strip above the board.</summary>
public static class BoardGoal
{
    private static readonly ConcurrentDictionary<string, Template> s_templates = new();

    public static Template Template(string picture) => s_templates.GetOrAdd(picture, static picture => Make(
        made => made.Add(new Picture { Sprite = Pictures.Get(picture) })));

    /// <summary>The same for a beast, at a part of its size on the board.</summary>
    public static Template Beast(string skin, float scale = 1) => s_templates.GetOrAdd("beast " + skin, _ => Make(made =>
    {
        var body = new SceneObject("Body", made);
        body.Transform.SetScale(scale);
        body.Add<Figure>().Load("beast", skin);
    }));

    private static Template Make(Action<SceneObject> dress) => new("Goal", made =>
    {
        made.Add(new DrawLayer { Layer = BoardEffect.Layer, Order = 10 });
        dress(made);
        made.Add(new FlyingLevelGoal { m_levelGoalEffect = BoardEffect.Template("goal_arrives") });
    });
}
