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
public sealed partial class Label : Drawable
{
    private readonly TextLayout m_layout = new();
    private string m_text = "";
    private bool m_isRead;
    private int m_fontsVersion;
    private (Vector2 Size, float FontSize, float MinFontSize, float LineSpacing, bool Wrap, bool BestFit) m_broken;

    public string Text
    {
        get => m_text;
        set
        {
            if (m_text == value)
                return;
            m_text = value ?? "";
            m_isRead = false;
        }
    }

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

    /// <summary>The font size that is shown: smaller than <see cref="FontSize"/> when it had to fit.</summary>
    public float ShownFontSize { get; private set; }

    /// <summary>Lines as they are shown in the rectangle.</summary>
    public int LineCount
    {
        get
        {
            Arrange();
            return m_layout.Lines.Count;
        }
    }

    /// <summary>Width of the widest line when nothing is broken.</summary>
    public float PreferredWidth => PreferredSize.X;

    /// <summary>Size of the text when only its own line breaks count.</summary>
    public Vector2 PreferredSize => Measure(float.PositiveInfinity);

    /// <summary>Size of the text when lines break at a width.</summary>
    public Vector2 Measure(float width)
    {
        Read();
        m_layout.Break(width / FontSize, LineSpacing);
        m_broken = default;
        return m_layout.Size * FontSize;
    }

    private void Read()
    {
        var fonts = World.Slot<Fonts>();
        if (m_isRead && m_fontsVersion == fonts.Version)
            return;
        m_layout.SetText(m_text, fonts);
        m_isRead = true;
        m_fontsVersion = fonts.Version;
        m_broken = default;
    }

    private Vector2 Area => Transform is UIRect rect ? rect.Size : new Vector2(float.PositiveInfinity);

    /// <summary>Breaks the lines for the present rectangle, unless they are.</summary>
    private void Arrange()
    {
        Read();
        var wanted = (Area, FontSize, MinFontSize, LineSpacing, Wrap, BestFit);
        if (wanted == m_broken)
            return;
        m_broken = wanted;
        ShownFontSize = FontSize;
        if (Fits(FontSize) || !BestFit)
        {
            Balance();
            return;
        }

        float low = Math.Min(MinFontSize, FontSize), high = FontSize;
        while (high - low > 0.5f)
        {
            float middle = (low + high) / 2;
            if (Fits(middle))
                low = middle;
            else
                high = middle;
        }

        ShownFontSize = low;
        Fits(low);
        Balance();
    }

    /// <summary>No word stands alone on the last line of a centred text: of the widths that keep the lines, the narrowest.</summary>
    private void Balance()
    {
        const float NearEnough = 0.1f;
        int lines = m_layout.Lines.Count;
        float wide = Area.X / ShownFontSize, narrow = 0;
        if (!Wrap || lines < 2 || Align is not (TextAlign.Top or TextAlign.Center or TextAlign.Bottom)
            || !float.IsFinite(wide) || !m_layout.Break(wide, LineSpacing))
        {
            return;
        }

        int brokenPhrases = m_layout.BrokenPhrases;
        while (wide - narrow > NearEnough)
        {
            float middle = (wide + narrow) / 2;
            if (m_layout.Break(middle, LineSpacing) && m_layout.Lines.Count == lines && m_layout.BrokenPhrases <= brokenPhrases)
                wide = middle;
            else
                narrow = middle;
        }

        m_layout.Break(wide, LineSpacing);
    }

    private bool Fits(float fontSize)
    {
        var area = Area / fontSize;
        bool isWhole = m_layout.Break(Wrap ? area.X : float.PositiveInfinity, LineSpacing);
        return isWhole && m_layout.Size.X <= area.X + 1e-3f && m_layout.Size.Y <= area.Y + 1e-3f;
    }
}
