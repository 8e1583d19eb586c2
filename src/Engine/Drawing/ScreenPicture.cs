namespace Plumora.Engine;

/// <summary>Pictures of the screen as it was drawn last; read them after the end of a frame.</summary>
public static class ScreenPicture
{
    /// <summary>The game area in pixels, or none without a window.</summary>
    public static PixelImage? Take() => World.Current.Slot<ScreenReader>().Read?.Invoke();

    /// <summary>
    /// Paints the last frame once more, all of it, as a graphics card does. Nothing may look different then: without one, only what has
    /// changed is painted in each frame.
    /// </summary>
    public static void PaintWhole() => World.Current.Slot<ScreenReader>().PaintWhole?.Invoke();
}

/// <summary>What only the window that draws a world can do for it.</summary>
internal sealed class ScreenReader
{
    public Func<PixelImage>? Read { get; set; }
    public Func<CameraPicture, PixelImage>? ReadTarget { get; set; }
    public Action<Camera>? Render { get; set; }
    public Action? PaintWhole { get; set; }

    /// <summary>Answers whether all pictures below an object are ready to be shown.</summary>
    public Func<SceneObject, bool>? Prepare { get; set; }

    /// <summary>Answers whether all that a resting camera sees is ready to be shown.</summary>
    public Func<Camera, bool>? PrepareView { get; set; }

    /// <summary>Answers whether all that a covered screen shows has been drawn.</summary>
    public Func<bool>? IsReady { get; set; }
}
