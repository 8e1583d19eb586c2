using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Shakes what the camera shows, never the board, so that every place on it stays where touches look for it.</summary>
internal static class PictureShake
{
    private const float Seconds = 0.28f;
    private const float Reach = 0.07f;

    public static void Start(World world)
    {
        var camera = Camera.Main.Object;
        var state = world.Slot<State>();
        if (state.Running is { IsRunning: true } running)
            running.Cancel();
        else
            state.Home = camera.Transform.LocalPosition;
        state.Running = world.Tweens.Value(camera, 1, 0, Seconds, left =>
        {
            float swing = left * left * Reach;
            float turn = (1 - left) * 17;
            camera.Transform.LocalPosition = state.Home + new Vector3(MathF.Sin(turn) * swing, MathF.Cos(turn * 1.3f) * swing * left, 0);
        });
        state.Running.OnComplete(() => camera.Transform.LocalPosition = state.Home);
    }

    private sealed class State
    {
        public Vector3 Home;
        public Tween? Running;
    }
}
