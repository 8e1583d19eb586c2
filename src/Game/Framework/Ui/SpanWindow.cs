using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>As high as its parent and as wide as the window: what hangs on its sides hangs on the window's.</summary>
public sealed class SpanWindow : Component
{
    public static SceneObject AddTo(SceneObject parent, string name)
    {
        var made = parent.AddBox(name);
        made.Add<SpanWindow>();
        return made;
    }

    protected override void OnEnabled()
    {
        World.Screen.Resized += Span;
        Span();
    }

    protected override void OnDisabled() => World.Screen.Resized -= Span;

    private void Span()
    {
        var screen = World.Screen;
        float beside = Math.Max(0, (screen.WindowSize.X / screen.PixelsPerUnit - screen.Units.X) / 2);
        Object.Fill(-beside, 0, -beside, 0);
    }
}
