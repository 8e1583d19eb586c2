using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Templates of what bursts and flies over the board.</summary>
public static class BoardEffect
{
    /// <summary>A particle effect on its draw layer; alone it would land behind the pieces.</summary>
    public static Template Template(string name, string layer = "Effects") => new(name, made =>
    {
        made.Add(new DrawLayer { Layer = layer });
        made.Add<ParticleEffect>().Load(name);
    });

    /// <summary>The picture of a goal, ready to fly to the strip above the board.</summary>
    public static Template Goal(string picture) => new("Goal", made =>
    {
        made.Add(new DrawLayer { Layer = "Effects", Order = 10 });
        made.Add(new Picture { Sprite = Pictures.Get(picture) });
        made.Add(new FlyingLevelGoal { m_levelGoalEffect = Template("glimmer") });
    });
}
