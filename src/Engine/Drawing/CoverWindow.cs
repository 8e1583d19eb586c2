using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Covers the whole window instead of the game area, for dimmed backgrounds and scenery. A rectangle is stretched, with its
/// middle in the middle of its parent; a picture in the world grows as a whole until nothing stays free.
/// </summary>
public sealed class CoverWindow : Component
{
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
        if (Transform is UIRect rect)
        {
            rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0.5f);
            rect.AnchoredPosition = Vector2.Zero;
            rect.Size = size;
        }
        else if (Get<Picture>()?.Sprite is { } sprite)
        {
            Transform.SetScale(Math.Max(size.X / sprite.Size.X, size.Y / sprite.Size.Y));
        }
    }
}
