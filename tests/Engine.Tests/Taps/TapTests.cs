using System.Numerics;

namespace Plumora.Engine;

public class TapTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_log = [];
    private readonly Camera m_camera;

    public TapTests()
    {
        m_camera = new SceneObject("Eye") { Tag = "MainCamera" }.Add<Camera>();
        m_camera.IsPerspective = true;
        m_camera.Transform.LocalPosition = new Vector3(0, 2, -10);
        m_camera.Transform.LocalAngles = new Vector3(10, 0, 0);
    }

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void The_pointer_reaches_the_nearest_target_of_the_layers()
    {
        var near = Target("near", new Vector3(0, 0, 0), layer: 1);
        near.Radius = 0.5f;
        var far = Target("far", new Vector3(0.6f, 0, 4), layer: 2);
        far.Size = new Vector2(3, 2);

        Point(new Vector3(0.3f, 0.3f, 0), down: false);
        Assert.Same(near, TapTarget.UnderPointer());
        Assert.Same(far, TapTarget.UnderPointer(1 << 2));
        Assert.Null(TapTarget.UnderPointer(1 << 3));

        // Out of the round one, though within the square around it.
        Point(new Vector3(0.45f, 0.45f, 0), down: false);
        Assert.Same(far, TapTarget.UnderPointer());
        near.Transform.SetScale(2);
        Assert.Same(near, TapTarget.UnderPointer());
    }

    [Fact]
    public void A_press_and_its_release_belong_to_one_target_and_the_interface_keeps_its_own()
    {
        Target("chest", Vector3.Zero, layer: 0);
        Target("egg", new Vector3(2, 0, 0), layer: 0);
        Point(Vector3.Zero, down: true);
        Point(Vector3.Zero, down: false);
        Point(Vector3.Zero, down: true);
        Point(new Vector3(2, 0, 0), down: false);
        Assert.Equal(["press chest", "release chest True", "press chest", "release chest False"], m_log);

        m_log.Clear();
        var blocker = new SceneObject("Blocker", Canvas.Make("Canvas"), isRect: true);
        blocker.Rect.Size = new Vector2(3000, 3000);
        blocker.Add<TouchBlocker>();
        m_world.Step();
        Point(Vector3.Zero, down: true);
        Point(Vector3.Zero, down: false);
        Assert.Empty(m_log);
    }

    private void Point(Vector3 at, bool down)
    {
        var pixels = m_camera.WorldToScreen(at);
        m_world.Input.SetPointer(new Vector2(pixels.X, pixels.Y), down);
        m_world.Step();
    }

    private TapTarget Target(string name, Vector3 at, int layer)
    {
        var target = new SceneObject(name) { Layer = layer }.Add<TapTarget>();
        target.Transform.Position = at;
        target.Pressed += () => m_log.Add("press " + name);
        target.Released += isOver => m_log.Add($"release {name} {isOver}");
        return target;
    }
}
