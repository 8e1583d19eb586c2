using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// The portrait game area, centred in whatever window there is. It is 1152 units wide and 2048 high, higher in a narrower
/// window (to 9 by 20) and wider in a wider one (to 3 by 4). Pixels here count from the area's lower left corner.
/// </summary>
public sealed class GameScreen
{
    public const float DesignWidth = 1152;
    public const float DesignHeight = 2048;
    public const float UnitsPerWorldUnit = 100;
    private const float NarrowestAspect = 9f / 20, WidestAspect = 3f / 4;

    // A window that is being dragged or folded up can be a single pixel, in which nothing could be laid out.
    private const int SmallestWindow = 64;

    public GameScreen() => Resize(576, 1024);

    /// <summary>The whole window in pixels.</summary>
    public Vector2 WindowSize { get; private set; }

    /// <summary>Lower left corner of the game area in the window, in pixels from the window's lower left.</summary>
    public Vector2 AreaOrigin { get; private set; }

    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>The game area in interface units.</summary>
    public Vector2 Units { get; private set; }

    /// <summary>
    /// How much larger than the interface's the world is shown. The interface shrinks in the world by as much, so that both
    /// still meet on the screen. A scene that changes it gives it back.
    /// </summary>
    public float Zoom
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            Resized?.Invoke();
        }
    } = 1;

    /// <summary>World units that one interface unit takes up.</summary>
    public float WorldPerUnit => 1 / (UnitsPerWorldUnit * Zoom);

    /// <summary>Pixels an inch of the display that the window is on.</summary>
    public float DotsPerInch { get; set; } = 96;

    public float PixelsPerUnit => Height / Units.Y;

    /// <summary>Nobody sees what is drawn, so pictures may be missing: other threads draw them meanwhile. See <see cref="Pictures.AreReady"/>.</summary>
    public bool IsCovered { get; set; }

    /// <summary>The window has another size, or the world another zoom; all of the above holds already.</summary>
    public event Action? Resized;

    public void Resize(int windowWidth, int windowHeight)
    {
        var size = new Vector2(Math.Max(SmallestWindow, windowWidth), Math.Max(SmallestWindow, windowHeight));
        if (size == WindowSize)
            return;
        WindowSize = size;
        float aspect = Math.Clamp(size.X / size.Y, NarrowestAspect, WidestAspect);
        Width = Math.Min(size.X, size.Y * aspect);
        Height = Math.Min(size.Y, size.X / aspect);
        AreaOrigin = new Vector2(MathF.Floor((size.X - Width) / 2), MathF.Floor((size.Y - Height) / 2));
        Units = aspect * DesignHeight > DesignWidth
            ? new Vector2(DesignHeight * Width / Height, DesignHeight)
            : new Vector2(DesignWidth, DesignWidth * Height / Width);
        Resized?.Invoke();
    }
}
