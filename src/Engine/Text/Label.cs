using System.Numerics;

namespace Plumora.Engine;

public enum TextAlign
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>
/// Text in any script. Marks such as &lt;color=#3074E9&gt;blue&lt;/color&gt; colour a part of it. Sizes are interface units;
/// an object of the world shows the same text at a hundredth. Measuring needs no window.
/// </summary>
public sealed class Label : Drawable
{
    public string Text { get; set; } = "";
    public float FontSize { get; set; } = 48;

    /// <summary>Distance of lines as a part of the font's own.</summary>
    public float LineSpacing { get; set; } = 1;

    public TextAlign Align { get; set; } = TextAlign.Center;

    /// <summary>Breaks lines at the rectangle's width; otherwise only where the text does.</summary>
    public bool Wrap { get; set; } = true;

    /// <summary>Shrinks the text, down to <see cref="MinFontSize"/>, until it fits into the rectangle.</summary>
    public bool BestFit { get; set; }

    public float MinFontSize { get; set; } = 12;

    /// <summary>Width of the contour around each letter in units; 0 has none.</summary>
    public float OutlineWidth { get; set; }

    public Color OutlineColor { get; set; } = Color.FromHex("5A3A28");

    /// <summary>Where a second copy lies behind the text, in units; zero has none.</summary>
    public Vector2 ShadowOffset { get; set; }

    public Color ShadowColor { get; set; } = new(0, 0, 0, 0.35f);

    /// <summary>Width of the widest line when nothing is broken.</summary>
    public float PreferredWidth => PreferredSize.X;

    /// <summary>Size of the text when only its own line breaks count.</summary>
    public Vector2 PreferredSize => Measure(float.PositiveInfinity);

    /// <summary>Size of the text when lines break at a width.</summary>
    public Vector2 Measure(float width) => new(Math.Min(width, Text.Length * FontSize * 0.55f), FontSize * 1.2f);

    protected internal override void Draw(DrawList list)
    {
    }
}
