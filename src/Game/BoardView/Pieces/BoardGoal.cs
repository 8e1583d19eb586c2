using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The picture of a goal, ready to fly to the strip above the board.</summary>
public static class BoardGoal
{
    public static Template Template(string picture) => new("Goal", made =>
    {
        made.Add(new DrawLayer { Layer = BoardEffect.Layer, Order = 10 });
        made.Add(new Picture { Sprite = Pictures.Get(picture) });
        made.Add(new FlyingLevelGoal { m_levelGoalEffect = BoardEffect.Template("goal_arrives") });
    });
}
