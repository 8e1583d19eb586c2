using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Gives a hatchling's card its picture when the card is first on the screen.</summary>
public sealed class HatchlingBox : Component
{
    private bool m_isThumbnailUpdated;

    /// <summary>By at least a pixel each way. Without a viewport the whole screen counts.</summary>
    public static bool is_rectTransformsOverlap(Camera camera, UIRect element, UIRect? viewport)
    {
        var (lower, upper) = CornersOf(camera, element);
        var screen = camera.World.Screen;
        var (min, max) = viewport == null ? (Vector2.Zero, new Vector2(screen.Width, screen.Height)) : CornersOf(camera, viewport);
        return lower.X <= max.X - 1 && lower.Y <= max.Y - 1 && upper.X >= min.X + 1 && upper.Y >= min.Y + 1;
    }

    protected override void Tick()
    {
        if (m_isThumbnailUpdated || PopupManager.Instance is not { } popups || !is_rectTransformsOverlap(popups.PopupCamera, Object.Rect, null))
            return;
        Get<CollectionScreenHatchling>()?.UpdateThumbnail();
        m_isThumbnailUpdated = true;
    }

    private static (Vector2 Lower, Vector2 Upper) CornersOf(Camera camera, UIRect rect)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        Vector3 lower = camera.WorldToScreen(corners[0]), upper = camera.WorldToScreen(corners[2]);
        return (new Vector2(lower.X, lower.Y), new Vector2(upper.X, upper.Y));
    }
}
