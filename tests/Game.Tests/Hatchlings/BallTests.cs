/*
 * Drops, hides and flicks a ball in a started room and checks where it ends up or how fast it
 * flies. The first tests set positions directly and let the world step until the ball has come
 * back or hopped away. The others turn a place beside the ball into screen pixels, move a pointer
 * through Flick and read the body's velocity right after the release.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed class BallTests : IDisposable
{
    private static readonly Vector3 s_place = new(0, 0.44f, -8);

    private readonly GameStage m_stage = new GameStage().StartRoom();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_ball_falls_bounces_audibly_and_comes_back_when_it_is_lost()
    {
        var ball = m_stage.AddToy<SimBall>("ball", s_place with { Y = 3 });
        m_stage.World.StepSeconds(3);
        // Dropped from a height of 3, it has to have come to rest on the ground after three
        // seconds, neither sunk in nor still bouncing high.
        Assert.InRange(ball.CenterPosition.Y, 0.3f, 0.6f);
        Assert.Contains("beachball_bounce", m_stage.Heard);
        // Below the ground, and beyond the walls.
        foreach (var lost in (Vector3[])[new(60, -6, 0), new(20, 0.44f, -2)])
        {
            ball.Transform.Position = lost;
            m_stage.World.StepSeconds(1.1f);
            // The ball may already be rolling or falling again after its return, so anything
            // within 2 of the reset position counts.
            Assert.InRange(Vector3.Distance(ball.m_resetPosition, ball.Transform.Position), 0, 2);
        }
    }

    [Fact]
    public void Hidden_behind_a_decoration_it_hops_out()
    {
        var ball = m_stage.AddToy<SimBall>("ball", s_place);
        // The reset position lies on the other side of the cart: the ball starts at z -8, the cart
        // stands at -9, and a ball beyond -10 has got past it.
        ball.m_resetPosition = new Vector3(0, 1, -12);
        var cart = new SceneObject("Cart") { Layer = RoomLayers.Decoration };
        cart.Transform.Position = new Vector3(0, 1, -9);
        cart.Add(new BoxCollider { Size = new Vector3(2, 2, 0.5f) });
        m_stage.World.Step();
        Assert.False(ball.IsSeen);
        Assert.True(m_stage.World.StepUntil(() => ball.IsSeen && ball.Transform.Position.Z < -10, 60 * 20));
        // The ball must not only appear once but stay in view, hence the further eight seconds.
        m_stage.World.StepSeconds(8);
        Assert.True(ball.IsSeen);
    }

    [Fact]
    public void Where_no_hatchling_can_get_at_it_it_doesnt_stay()
    {
        var ball = m_stage.AddToy<SimBall>("ball", s_place);
        ball.m_resetPosition = new Vector3(0, 1, -13);
        // The obstacle is centred on the ball and 2 wide each way, so the ball lies in the middle
        // of ground where nobody can walk.
        new SceneObject("Flower bed") { Transform = { Position = s_place with { Y = 0 } } }.Add(new WalkObstacle { Size = new Vector2(2) });
        Assert.True(m_stage.World.StepUntil(() => ball.Transform.Position.Z < -10, 60 * 20));
    }

    /// <summary>In shares of the screen beside the ball. What counts is the finger's last moment before it lets go.</summary>
    [Theory]
    [InlineData(0, 0, 0, 0.1f, true)]
    [InlineData(-0.1f, 0, 0.1f, 0, true)]
    [InlineData(-0.1f, 0.2f, 0.1f, 0.2f, false)]
    [InlineData(0, 0, 0, 0, false)]
    public void A_flick_over_it_throws_it_that_way(float fromX, float fromY, float toX, float toY, bool flies)
    {
        var ball = m_stage.AddToy<SimBall>("ball", s_place);
        m_stage.World.StepSeconds(1);
        var at = m_stage.Pixels(ball.CenterPosition);
        float height = m_stage.World.Screen.Height;
        // Both axes are scaled by the screen's height, so a share means as many pixels sideways as
        // upwards. The third case passes 0.2 of the height above the ball and must miss it; the
        // fourth doesn't move at all.
        Vector2 from = at + new Vector2(fromX, fromY) * height, to = at + new Vector2(toX, toY) * height;
        Flick(from, to);
        var way = ball.Get<Body>()!.Velocity;
        Assert.Equal(flies, way.Length() > 1);
        // The fourth case has no direction, and normalizing its zero vector below would give NaN.
        if (!flies)
            return;
        // Up on the screen is away along z in the room: a flick from (0, 0) to (0, 0.1) should
        // throw the ball towards (0, 0, 1). The height is left out of the comparison, as a throw
        // also lifts the ball.
        var wanted = Vector3.Normalize(new Vector3(toX - fromX, 0, toY - fromY));
        Assert.True(Vector3.Dot(Vector3.Normalize(way with { Y = 0 }), wanted) > 0.95f, way.ToString());
        Assert.True(way.Y > 0.5f);
    }

    [Fact]
    public void A_flick_on_the_interface_leaves_the_ball_behind_it_alone()
    {
        var ball = m_stage.AddToy<SimBall>("ball", s_place);
        var popup = Canvas.Make("Popup");
        popup.AddButton("Cover", null).Sized(5000, 5000);
        m_stage.World.StepSeconds(1);
        var at = m_stage.Pixels(ball.CenterPosition);
        var side = new Vector2(0.1f * m_stage.World.Screen.Height, 0);
        Flick(at - side, at + side);
        Assert.InRange(ball.Get<Body>()!.Velocity.Length(), 0, 0.5f);
        // The same flick has to work once the cover is gone, which proves that the button stopped
        // it and not a bad aim.
        popup.Remove();
        m_stage.World.Step();
        Flick(at - side, at + side);
        Assert.True(ball.Get<Body>()!.Velocity.Length() > 1);
    }

    [Fact]
    public void A_finger_that_let_go_before_it_ever_touched_throws_nothing()
    {
        var ball = m_stage.AddToy<SimBall>("ball", s_place);
        m_stage.World.StepSeconds(1);
        m_stage.World.Input.SetPointer(m_stage.Pixels(ball.CenterPosition), true);
        // With the time scale at 0 no game time passes between touch and release. A speed got by
        // dividing the finger's way by that time would be infinite or NaN, which IsFinite catches.
        m_stage.World.Time.TimeScale = 0;
        m_stage.World.Step();
        m_stage.PointScreen(m_stage.Pixels(ball.CenterPosition) + new Vector2(90, 0), false);
        var speed = ball.Get<Body>()!.Velocity;
        Assert.True(float.IsFinite(speed.Length()) && speed.Length() < 0.5f);
    }

    /// <summary>
    /// Presses at seven evenly spaced points, both ends included, and then lets go at the last one,
    /// so the release itself adds no movement.
    /// </summary>
    private void Flick(Vector2 from, Vector2 to)
    {
        const int Frames = 6;
        for (int i = 0; i <= Frames; i++)
            m_stage.PointScreen(Vector2.Lerp(from, to, i / (float)Frames), true);
        m_stage.PointScreen(to, false);
    }
}
