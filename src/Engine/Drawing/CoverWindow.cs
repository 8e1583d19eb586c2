using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Covers the whole window instead of the game area, for dimmed backgrounds and scenery, with its middle in the middle of its
/// parent.
/// </summary>
public sealed class CoverWindow : Component
{
    /// <summary>
    /// Size of the scenery below this object, which grows as a whole when the window is larger. Without one, the object's own
    /// rectangle is stretched.
    /// </summary>
    public Vector2? Scenery { get; init; }

    protected internal override void OnEnabled()
    {
        World.Screen.Resized += Cover;
        Cover();
    }

    protected internal override void OnDisabled() => World.Screen.Resized -= Cover;

    private void Cover()
    {
        var screen = World.Screen;
        var size = screen.WindowSize / screen.PixelsPerUnit + new Vector2(4);
        if (Scenery is { } scenery)
        {
            Rect.SetScale(Math.Max(1, Math.Max(size.X / scenery.X, size.Y / scenery.Y)));
            return;
        }

        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(0.5f);
        Rect.AnchoredPosition = Vector2.Zero;
        Rect.Size = size;
    }
}
