using System.Drawing;

namespace Plumora.Platform;

/// <summary>Where the window stood when it was closed, or before it was maximized, kept in the device's settings.</summary>
public readonly record struct WindowPlace(Rectangle Area, bool IsMaximized)
{
    private const string Key = "window_";

    // So much of the window's upper edge has to be on a display, or nobody could take hold of it.
    private const int LeastSeen = 80;

    // On Linux a place counts with the title bar, elsewhere that stands above it: there is room for one on both sides.
    private const int TitleBar = 40;

    /// <summary>None when nobody could take hold of the window there. On other displays than before it comes wholly onto one.</summary>
    public static WindowPlace? Read(DeviceSettings settings, IReadOnlyList<Rectangle> displays)
    {
        var area = new Rectangle(
            settings.GetInt(Key + "x"), settings.GetInt(Key + "y"), settings.GetInt(Key + "width"), settings.GetInt(Key + "height"));
        var display = FindDisplay(area, displays);
        if (display.IsEmpty)
            return null;
        // Whoever lets it hang over an edge finds it so again. A larger one was left over from a display that is gone.
        if (IsLarger(area, display) || (settings.GetText(Key + "displays") != Describe(displays) && !display.Contains(area)))
            area = Fit(area, display);
        return area.Width < LeastSeen || area.Height < LeastSeen ? null : new WindowPlace(area, settings.GetInt(Key + "maximized") != 0);
    }

    /// <summary>Where a window goes back to that fills a display. The one that it stood on before may have been unplugged meanwhile.</summary>
    public static Rectangle FindWayBack(Rectangle area, IReadOnlyList<Rectangle> displays, Rectangle filled)
    {
        var display = FindDisplay(area, displays);
        if (display.IsEmpty)
            display = displays.DefaultIfEmpty().MaxBy(display => Rectangle.Intersect(display, filled).Width);
        else if (!IsLarger(area, display))
            return area;
        return display.IsEmpty ? area : Fit(area, display);
    }

    public void Write(DeviceSettings settings, IReadOnlyList<Rectangle> displays)
    {
        settings.SetText(Key + "displays", Describe(displays));
        settings.SetInt(Key + "maximized", IsMaximized ? 1 : 0);
        settings.SetInt(Key + "x", Area.X);
        settings.SetInt(Key + "y", Area.Y);
        settings.SetInt(Key + "width", Area.Width);
        settings.SetInt(Key + "height", Area.Height);
        settings.Save();
    }

    private static string Describe(IReadOnlyList<Rectangle> displays) => string.Join(' ', displays);

    /// <summary>On which somebody could take hold of it; empty where there is none.</summary>
    private static Rectangle FindDisplay(Rectangle area, IReadOnlyList<Rectangle> displays) =>
        displays.Where(display => UpperEdge(area, display) is { Width: >= LeastSeen, Height: >= LeastSeen / 2 })
            .OrderByDescending(display => UpperEdge(area, display).Width).FirstOrDefault();

    private static bool IsLarger(Rectangle area, Rectangle display) => area.Width > display.Width || area.Height > display.Height;

    private static Rectangle UpperEdge(Rectangle area, Rectangle display) => Rectangle.Intersect(display, area with { Height = LeastSeen });

    /// <summary>In its own shape, and no larger than before.</summary>
    private static Rectangle Fit(Rectangle area, Rectangle display)
    {
        display.Inflate(0, -TitleBar);
        double scale = Math.Min(1, Math.Min((double)display.Width / area.Width, (double)display.Height / area.Height));
        var size = new Size((int)(area.Width * scale), (int)(area.Height * scale));
        return new Rectangle(
            Math.Max(display.Left, Math.Min(area.X, display.Right - size.Width)), Math.Max(display.Top, Math.Min(area.Y, display.Bottom - size.Height)),
            size.Width, size.Height);
    }
}
