using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

public sealed class CameraTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly IslandCameraScroller m_scroller;

    public CameraTests()
    {
        m_stage.Start();
        var eye = new SceneObject("Path camera");
        eye.Add(new Body { HasGravity = false, Drag = 2 });
        m_scroller = eye.Add(new IslandCameraScroller { m_rigidBody = eye.Get<Body>()! });
        m_scroller.SetCameraBordersX(0, 20);
        m_scroller.SetIsUserControllable(true);
        m_scroller.InitialPosition = new Vector3(10, 0, -10);
        m_stage.World.Step();
    }

    public void Dispose() => m_stage.Dispose();

    private float X => m_scroller.Transform.Position.X;

    [Fact]
    public void A_slow_drag_stays_and_a_quick_one_flicks()
    {
        var screen = m_stage.World.Screen;
        float units = 4.5f * screen.Width / screen.Height * 1.5f / 4;
        Drag(-0.25f, 30);
        Assert.Equal(10 + units, X, 2);
        m_stage.World.StepSeconds(1);
        Assert.Equal(10 + units, X, 2);
        Drag(-0.25f, 6);
        float released = X;
        m_stage.World.StepSeconds(1);
        Assert.True(X > released + 0.5f);
        // To the end of the path, and no further.
        for (int i = 0; i < 12; i++)
            Drag(0.4f, 6);
        m_stage.World.StepSeconds(1);
        Assert.Equal(0, X, 3);
    }

    [Fact]
    public void A_tap_skips_a_move_and_it_doesnt_go_on()
    {
        int skipped = 0;
        m_scroller.OnAnimationSkipped += () => skipped++;
        m_scroller.MoveToTarget(new Vector3(2, 0, -10), 2);
        m_stage.World.StepSeconds(1);
        Assert.Equal((true, false), (m_scroller.IsMoving, m_scroller.IsUserControllable));
        m_stage.TapScreen(new Vector2(100, 100));
        m_stage.World.StepSeconds(2);
        Assert.Equal((1, 2f, false, true), (skipped, X, m_scroller.IsMoving, m_scroller.IsUserControllable));
        m_scroller.MoveToTarget(new Vector3(4, 0, -10), 0.5f);
        m_stage.World.StepSeconds(0.6);
        Assert.Equal((4f, true), (X, m_scroller.IsUserControllable));
        // Where nobody may drag and nothing moves, there is nothing to skip.
        m_scroller.SetIsUserControllable(false);
        m_stage.TapScreen(new Vector2(100, 100));
        m_stage.World.StepSeconds(0.5);
        Assert.Equal((1, 4f, false), (skipped, X, m_scroller.IsUserControllable));
    }

    [Fact]
    public void A_rooms_camera_leaves_to_one_side_and_comes_from_the_other()
    {
        var eye = new SceneObject("Room camera");
        eye.Transform.Position = new Vector3(0, 5, -20);
        var camera = eye.Add(new IslandCameraController { m_moveOutEndOffset = new Vector3(15, 0, 0) });
        var way = new List<float>();
        camera.MoveFromCenterToLeft(() => way.Add(eye.Transform.Position.X));
        m_stage.World.StepSeconds(1.1);
        camera.MoveFromRightToCenter(() => way.Add(eye.Transform.Position.X));
        m_stage.World.Step();
        Assert.True(eye.Transform.Position.X > 10);
        m_stage.World.StepSeconds(1.1);
        Assert.Equal([-15f, 0f], way);
        camera.MoveFromCenterToUp(null);
        m_stage.World.StepSeconds(4.9);
        camera.Reset();
        m_stage.World.StepSeconds(1);
        Assert.Equal(new Vector3(0, 5, -20), eye.Transform.Position);
    }

    /// <summary>By a share of the screen's width, in so many frames.</summary>
    private void Drag(float way, int frames)
    {
        var screen = m_stage.World.Screen;
        var from = new Vector2(screen.Width, screen.Height) / 2;
        for (int frame = 0; frame <= frames; frame++)
            m_stage.PointScreen(from + new Vector2(way * screen.Width * frame / frames, 0), true);
        m_stage.PointScreen(from + new Vector2(way * screen.Width, 0), false);
    }
}
