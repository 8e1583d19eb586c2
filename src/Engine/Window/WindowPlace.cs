using System.Drawing;

namespace Plumora.Engine;

/// <summary>Where the window stood when it was closed, or before it was maximized, kept in the device's settings.</summary>
public readonly record struct WindowPlace(Rectangle Area, bool IsMaximized)
{
    private const string Key = "window_";

    // So much of the window's upper edge has to be on a display, or nobody could take hold of it.
    private const int LeastSeen = 80;

    public static WindowPlace? Read(DeviceSettings settings)
    {
        var area = new Rectangle(
            settings.GetInt(Key + "x"), settings.GetInt(Key + "y"), settings.GetInt(Key + "width"), settings.GetInt(Key + "height"));
        return area.Width < LeastSeen || area.Height < LeastSeen ? null : new WindowPlace(area, settings.GetInt(Key + "maximized") != 0);
    }

    public void Write(DeviceSettings settings)
    {
        settings.SetInt(Key + "maximized", IsMaximized ? 1 : 0);
        settings.SetInt(Key + "x", Area.X);
        settings.SetInt(Key + "y", Area.Y);
        settings.SetInt(Key + "width", Area.Width);
        settings.SetInt(Key + "height", Area.Height);
        settings.Save();
    }

    /// <summary>The same on the displays that there are now: no larger than its own, and none when it would stand beside all.</summary>
    public WindowPlace? FitTo(IEnumerable<Rectangle> displays)
    {
        foreach (var display in displays)
        {
            var edge = Rectangle.Intersect(display, Area with { Height = LeastSeen });
            if (edge.Width < LeastSeen || edge.Height < LeastSeen / 2)
                continue;
            return this with { Area = Area with { Width = Math.Min(Area.Width, display.Width), Height = Math.Min(Area.Height, display.Height) } };
        }

        return null;
    }
}
