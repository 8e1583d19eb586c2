namespace Plumora.Engine;

/// <summary>Pictures of the screen as it was drawn last; read them after the end of a frame.</summary>
public static class ScreenPicture
{
    /// <summary>The game area in pixels, or none without a window.</summary>
    public static PixelImage? Take() => World.Current.Slot<ScreenReader>().Read?.Invoke();
}

/// <summary>Set by the window that draws a world.</summary>
internal sealed class ScreenReader
{
    public Func<PixelImage>? Read { get; set; }
}
