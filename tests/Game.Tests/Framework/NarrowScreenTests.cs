using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class NarrowScreenTests : IDisposable
{
    private readonly World m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Things_follow_the_shape_of_the_window_and_come_back()
    {
        var canvas = Canvas.Make("Canvas");
        canvas.Add(new NarrowScreenSizeHandler { m_canvasScalerMatchDefaultValue = 1, m_canvasScalerMatchNarrowestValue = 0 });
        var scaled = canvas.AddBox("Scaled");
        scaled.Add(new NarrowScreenSizeHandler
        {
            handlerType = NarrowScreenSizeHandler.HandlerType.Scale, m_transformScaleNarrowestValue = 0.9f,
        });
        var panel = canvas.AddBox("Panel").Sized(300, 400);
        panel.Add(new NarrowScreenSizeHandler { handlerType = NarrowScreenSizeHandler.HandlerType.Height, m_heightNarrowValue = 250 });
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.Object.Add(new NarrowScreenSizeHandler
        {
            handlerType = NarrowScreenSizeHandler.HandlerType.Camera, m_cameraDefaultSize = 10, m_cameraNarrowestSize = 12,
        });
        m_world.Step();
        Assert.Equal((1f, 1f, 400f, 10f), Seen());

        // The narrowest screen of all, half-way there, and one whose height alone has changed.
        Assert.Equal((0f, 0.9f, 250f, 12f), After(1125, 2436));
        Assert.Equal((0.5f, 0.95f, 250f, 11f), After(1125, 2196));
        Assert.Equal((1f, 1f, 400f, 10f), After(1125, 2000));

        (float, float, float, float) After(int width, int height)
        {
            m_world.Screen.Resize(width, height);
            m_world.Step();
            return Seen();
        }

        (float, float, float, float) Seen() =>
            (Round(canvas.Get<Canvas>()!.Match!.Value), Round(scaled.Transform.LocalScale.X), panel.Rect.Height, Round(eye.HalfHeight));
    }

    private static float Round(float value) => MathF.Round(value, 2);
}
