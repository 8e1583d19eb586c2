using System.Numerics;

namespace Plumora.Engine;

public class WalkingTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void A_walker_goes_around_a_hole_and_stops_well_within_the_arrival_distance()
    {
        Floor(Vector3.Zero);
        var pond = Obstacle(new Vector3(0, 0, 0), new Vector2(4, 2));
        var walker = Bird(new Vector3(-4, 0, 0.2f));
        var goal = new Vector3(4, 0, 0.2f);
        Assert.True(walker.SetDestination(goal));

        // Up to the corners of the pond with their margin, along it, and down again.
        float detour = 2 * Vector2.Distance(new Vector2(-4, 0.2f), new Vector2(-2.25f, 1.25f)) + 4.5f;
        Assert.Equal(detour, walker.RemainingDistance, 0.02f);
        int frames = 0;
        while (walker.RemainingDistance > walker.ArrivalDistance && frames++ < 600)
        {
            m_world.Step();
            var at = walker.Transform.Position;
            Assert.False(MathF.Abs(at.X) < 2.2f && MathF.Abs(at.Z) < 1.2f, $"in the pond at {at}");
            walker.SetDestination(goal);
        }

        // Getting going and slowing down cost a little time, corners next to none.
        Assert.InRange(frames / 60f, detour / walker.Speed, detour / walker.Speed + 0.5f);
        m_world.StepSeconds(0.5);
        Assert.True(Vector3.Distance(goal, walker.Transform.Position) < walker.ArrivalDistance);
        Assert.Equal(Vector3.Zero, walker.Velocity);

        // Without the pond the way back is straight.
        pond.SetActive(false);
        walker.SetDestination(new Vector3(-4, 0, 0));
        Assert.Equal(Vector3.Distance(walker.Transform.Position, new Vector3(-4, 0, 0)), walker.RemainingDistance, 0.01f);
    }

    [Fact]
    public void Points_beside_the_floor_lead_to_the_nearest_on_it()
    {
        Floor(Vector3.Zero);
        Floor(new Vector3(10, 0, 0));
        Floor(new Vector3(0, 3, 0));
        Obstacle(new Vector3(10, 0, 0), new Vector2(2, 2));
        var map = WalkMap.Current;

        Assert.Equal(new Vector3(1, 0, 1), map.Nearest(new Vector3(1, 0.4f, 1), 1));
        Assert.Equal(new Vector3(1, 3, 1), map.Nearest(new Vector3(1, 2.6f, 1), 1));
        Assert.Null(map.Nearest(new Vector3(1, 1.5f, 1), 1));
        Assert.Equal(0, Vector3.Distance(new Vector3(3, 0, 4.75f), map.Nearest(new Vector3(3, 0, 7), 5)!.Value), 0.01f);
        Assert.Equal(0, Vector3.Distance(new Vector3(11.25f, 0, 0.1f), map.Nearest(new Vector3(10.5f, 0, 0.1f), 5)!.Value), 0.01f);

        // Two pieces of one height are one floor: nothing remains of the seam between them.
        var walker = Bird(new Vector3(-4, 0, 4));
        Assert.True(walker.SetDestination(new Vector3(14, 0, 4)));
        Assert.Equal(18, walker.RemainingDistance, 0.01f);

        Assert.False(walker.Warp(new Vector3(0, 0, 20)));
        Assert.True(walker.Warp(new Vector3(2, 3.5f, 2)));
        Assert.Equal(new Vector3(2, 3, 2), walker.Transform.Position);
        Assert.Equal(0, walker.RemainingDistance);
    }

    [Fact]
    public void Every_way_stays_on_the_floor_and_is_no_longer_than_needed()
    {
        Floor(Vector3.Zero);
        var random = new Random(5);
        for (int i = 0; i < 9; i++)
        {
            var stone = Obstacle(new Vector3(i % 3 * 3 - 3, 0, i / 3 * 3 - 3), new Vector2(1 + random.NextSingle(), 1 + random.NextSingle()));
            stone.Transform.LocalAngles = new Vector3(0, random.Next(90), 0);
            stone.Get<WalkObstacle>()!.IsRound = i % 2 == 0;
        }

        // A way through a stone would leave the walker sliding along it, and late.
        var walker = Bird(new Vector3(-5, 0, -5));
        float walked = 0, flown = 0;
        for (int i = 0; i < 300; i++)
        {
            var goal = WalkMap.Current.Nearest(Somewhere(random), 5)!.Value;
            var start = walker.Transform.Position;
            Assert.True(walker.SetDestination(goal));
            float length = walker.RemainingDistance;
            float seconds = length / walker.Speed + 1;
            m_world.StepSeconds(seconds);
            Assert.True(Vector3.Distance(goal, walker.Transform.Position) < walker.ArrivalDistance, $"{start} to {goal} in {seconds} s: {walker.Transform.Position} left {walker.RemainingDistance} of {length} v {walker.Velocity}");
            walked += length;
            flown += Vector3.Distance(start, goal);
        }

        Assert.InRange(walked / flown, 1, 1.06f);
    }

    [Fact]
    public void Walkers_pass_each_other_and_stand_where_they_are_put()
    {
        Floor(Vector3.Zero);
        var one = Bird(new Vector3(-4, 0, 0));
        var other = Bird(new Vector3(4, 0, 0));
        one.SetDestination(new Vector3(4, 0, 0));
        other.SetDestination(new Vector3(-4, 0, 0));
        float nearest = float.MaxValue;
        for (int i = 0; i < 360; i++)
        {
            m_world.Step();
            nearest = Math.Min(nearest, Vector3.Distance(one.Transform.Position, other.Transform.Position));
        }

        Assert.InRange(nearest, 0.7f, 1.5f);
        Assert.Equal(4, one.Transform.Position.X, 0.1f);
        Assert.Equal(-4, other.Transform.Position.X, 0.1f);

        // Somebody else moves the object: the walker keeps its hands off, and goes on from there.
        one.MovesObject = false;
        one.SetDestination(Vector3.Zero);
        one.Transform.Position = new Vector3(2, 1, 2);
        m_world.StepSeconds(0.5);
        Assert.Equal(new Vector3(2, 1, 2), one.Transform.Position);
        one.MovesObject = true;
        m_world.StepSeconds(4);
        Assert.Equal(0, one.Transform.Position.Length(), 0.1f);
    }

    private static Vector3 Somewhere(Random random) => new(random.NextSingle() * 12 - 6, 0, random.NextSingle() * 12 - 6);

    private static void Floor(Vector3 at)
    {
        var floor = new SceneObject("Floor");
        floor.Transform.Position = at;
        floor.Add<WalkArea>();
    }

    private static SceneObject Obstacle(Vector3 at, Vector2 size)
    {
        var obstacle = new SceneObject("Obstacle");
        obstacle.Transform.Position = at;
        obstacle.Add<WalkObstacle>().Size = size;
        return obstacle;
    }

    private static Walker Bird(Vector3 at)
    {
        var bird = new SceneObject("Bird");
        bird.Transform.Position = at;
        return bird.Add<Walker>();
    }
}
