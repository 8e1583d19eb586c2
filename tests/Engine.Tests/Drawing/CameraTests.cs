using System.Numerics;

namespace Plumora.Engine;

public class CameraTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };

    public void Dispose() => m_world.Dispose();

    [Theory]
    [InlineData(false, 576, 1024)]
    [InlineData(false, 1600, 900)]
    [InlineData(true, 1600, 900)]
    public void Screen_points_and_world_points_lead_to_each_other(bool isPerspective, int width, int height)
    {
        m_world.Screen.Resize(width, height);
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.IsPerspective = isPerspective;
        camera.Transform.LocalPosition = new Vector3(1, 2, -20);
        camera.Transform.LocalAngles = isPerspective ? new Vector3(20, 10, 0) : Vector3.Zero;
        var world = new Vector3(2.5f, -1.5f, 3);

        var screen = camera.WorldToScreen(world);
        var pixels = new Vector2(screen.X, screen.Y);
        Assert.Equal(0, Vector3.Distance(world, camera.ScreenToWorld(pixels, world.Z)), 1e-2f);
        var ray = camera.ScreenRay(pixels);
        var nearest = ray.At(Vector3.Dot(world - ray.Origin, ray.Direction));
        Assert.Equal(0, Vector3.Distance(world, nearest), 1e-2f);
        Assert.True(screen.Z > 0);
        Assert.True(camera.WorldToScreen(camera.Transform.ToWorld(new Vector3(0, 0, -1))).Z < 0);
    }

    [Fact]
    public void Without_a_camera_a_flat_one_shows_a_hundred_units_as_one()
    {
        m_world.Screen.Resize(576, 1024);
        var camera = Camera.Main;
        Assert.Same(camera, Camera.Main);
        Assert.Equal(0, Vector3.Distance(new Vector3(288 + 50, 512, 10), camera.WorldToScreen(Vector3.UnitX)), 1e-2f);

        var other = new SceneObject("Other") { Tag = "MainCamera" }.Add<Camera>();
        camera.Object.RemoveNow();
        Assert.Same(other, Camera.Main);
    }
}
