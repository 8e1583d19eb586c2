using System.Numerics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>A floor with stones and a pond, walkers on their rounds, and balls that fall among them.</summary>
internal sealed class Playground
{
    private readonly Random m_random = new(5);

    public Playground(int walkers, int balls)
    {
        var floor = new SceneObject("Floor");
        floor.Add<WalkArea>();
        var ground = floor.Add<BoxCollider>();
        ground.Size = new Vector3(12, 4, 12);
        ground.Center = new Vector3(0, -2, 0);
        for (int i = 0; i < 4; i++)
        {
            var wall = new SceneObject("Wall");
            wall.Transform.LocalAngles = new Vector3(0, i * 90, 0);
            var side = wall.Add<BoxCollider>();
            side.Size = new Vector3(4, 8, 20);
            side.Center = new Vector3(7.2f, 4, 0);
        }

        for (int i = 0; i < 9; i++)
            Stones.Add(MakeStone(i));
        for (int i = 0; i < walkers; i++)
            Walkers.Add(MakeWalker());
        for (int i = 0; i < balls; i++)
            Balls.Add(MakeBall());
    }

    public List<SceneObject> Stones { get; } = [];
    public List<Walker> Walkers { get; } = [];
    public List<Body> Balls { get; } = [];

    /// <summary>Who has arrived sets out again; the others send their destination anew, as a hatchling does.</summary>
    public void Steer()
    {
        foreach (var walker in Walkers)
        {
            var stroll = walker.Get<Stroll>()!;
            if (walker.RemainingDistance <= walker.ArrivalDistance)
                stroll.Goal = Somewhere(0);
            walker.SetDestination(stroll.Goal);
        }
    }

    /// <summary>Puts birds, fruit and stones before a camera. A tapped fruit jumps.</summary>
    public void Dress()
    {
        string[] birds = ["pyrra", "thudra", "vexel", "glint", "hulvar"];
        var eye = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        eye.IsPerspective = true;
        eye.FieldOfView = 50;
        eye.Transform.LocalPosition = new Vector3(0, 13.5f, -15);
        eye.Transform.LocalAngles = new Vector3(42, 0, 0);
        for (int i = 0; i < Walkers.Count; i++)
        {
            var figure = new SceneObject("Figure", Walkers[i].Object).Add<Figure>();
            figure.Transform.SetScale(0.5f);
            figure.Load("bird", birds[i % birds.Length]).SetAnimation(0, "IDLE", true);
        }

        eye.Object.Add(new Shepherd(this));
        foreach (var ball in Balls)
        {
            ball.Frozen = BodyAxes.TurnX | BodyAxes.TurnY;
            Show(ball.Object, "pieces/starfruit", new Vector2(0.7f));
            var target = ball.Object.Add<TapTarget>();
            target.Radius = 0.5f;
            target.Pressed += () => ball.Push(new Vector3(0, 7, 0));
        }

        foreach (var stone in Stones)
        {
            var size = stone.Get<BoxCollider>()!.Size;
            var top = Show(stone, "ui/panel", new Vector2(size.X, size.Z));
            top.LocalPosition = new Vector3(0, 0.5f, 0);
            top.LocalAngles = new Vector3(90, 0, 0);
        }
    }

    private static Transform Show(SceneObject on, string name, Vector2 size)
    {
        var sprite = Engine.Pictures.Get(name)!;
        var shown = new SceneObject("Look", on);
        shown.Add<Picture>().Sprite = sprite;
        shown.Transform.LocalScale = new Vector3(size / sprite.Size * GameScreen.UnitsPerWorldUnit, 1);
        return shown.Transform;
    }

    private SceneObject MakeStone(int number)
    {
        var stone = new SceneObject("Stone");
        stone.Transform.Position = new Vector3(number % 3 * 3 - 3, 0, number / 3 * 3 - 3);
        stone.Transform.LocalAngles = new Vector3(0, m_random.Next(90), 0);
        var size = new Vector2(1 + m_random.NextSingle(), 1 + m_random.NextSingle());
        var obstacle = stone.Add<WalkObstacle>();
        obstacle.Size = size;
        stone.Add<BoxCollider>().Size = new Vector3(size.X, 1, size.Y);
        return stone;
    }

    private Walker MakeWalker()
    {
        var bird = new SceneObject("Bird");
        bird.Transform.Position = Somewhere(0);
        var hull = bird.Add<SphereCollider>();
        hull.Radius = 0.4f;
        hull.Center = new Vector3(0, 0.4f, 0);
        bird.Add<Body>().IsKinematic = true;
        var walker = bird.Add<Walker>();
        walker.Radius = 0.4f;
        walker.Warp(bird.Transform.Position);
        bird.Add<Stroll>().Goal = Somewhere(0);
        return walker;
    }

    private Body MakeBall()
    {
        var ball = new SceneObject("Ball");
        ball.Transform.Position = Somewhere(3);
        var hull = ball.Add<SphereCollider>();
        hull.Radius = 0.3f;
        hull.Bounciness = 0.6f;
        return ball.Add<Body>();
    }

    private Vector3 Somewhere(float height) => new(m_random.NextSingle() * 10 - 5, height, m_random.NextSingle() * 10 - 5);

    private sealed class Shepherd(Playground ground) : Component
    {
        protected override void Tick() => ground.Steer();
    }

    private sealed class Stroll : Component
    {
        public Vector3 Goal { get; set; }
    }
}
