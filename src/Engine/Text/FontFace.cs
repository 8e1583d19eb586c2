using HarfBuzzSharp;
using SkiaSharp;

namespace Plumora.Engine;

/// <summary>One font file, read when the first letter needs it. Sizes are parts of an em.</summary>
internal sealed class FontFace
{
    private const int HarfBuzzScale = 1000;

    private readonly Lazy<SKTypeface> m_typeface;
    private readonly Lazy<Font?> m_kerning;

    private FontFace(string file, float scale = 1, float shift = 0, bool hasKerning = false)
    {
        Scale = scale;
        Shift = shift;
        m_typeface = new Lazy<SKTypeface>(() =>
        {
            byte[]? bytes = ContentFiles.Default.ReadBytes($"fonts/{file}.ttf");
            return bytes == null ? SKTypeface.Default : SKTypeface.FromData(SKData.CreateCopy(bytes));
        });
        m_kerning = new Lazy<Font?>(() => hasKerning ? OpenKerning(file) : null);
    }

    public static readonly FontFace Display = new("Baloo2-ExtraBold", hasKerning: true);
    public static readonly FontFace Cyrillic = new("Nunito-Black", 0.9f);
    public static readonly FontFace Japanese = new("MPLUSRounded1c-ExtraBold", 0.88f, -0.03f);
    public static readonly FontFace Korean = new("Jua-Regular", 0.98f, -0.02f);
    public static readonly FontFace Chinese = new("NotoSansSC-ExtraBold", 0.88f, -0.03f);

    /// <summary>Makes letters of this face look as large as those of the display face.</summary>
    public float Scale { get; }

    /// <summary>Raises letters, so that lines of several faces look level.</summary>
    public float Shift { get; }

    public SKTypeface Typeface => m_typeface.Value;

    /// <summary>How much nearer (negative) or farther two neighbours stand than their widths say.</summary>
    public float Kerning(int left, int right)
    {
        if (m_kerning.Value is not { } font)
            return 0;
        lock (font)
        {
            return (Width(font, left, right) - Width(font, left) - Width(font, right)) * Scale / HarfBuzzScale;
        }
    }

    private static int Width(Font font, params ReadOnlySpan<int> codepoints)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf32(codepoints);
        buffer.GuessSegmentProperties();
        font.Shape(buffer);
        int width = 0;
        foreach (var position in buffer.GetGlyphPositionSpan())
            width += position.XAdvance;
        return width;
    }

    private static unsafe Font? OpenKerning(string file)
    {
        byte[]? bytes = ContentFiles.Default.ReadBytes($"fonts/{file}.ttf");
        if (bytes == null)
            return null;
        Font font;
        fixed (byte* start = bytes)
        {
            // Blob.FromStream would go on reading managed memory that nothing holds in place.
            using var blob = new Blob((nint)start, bytes.Length, MemoryMode.Duplicate);
            font = new Font(new Face(blob, 0));
        }

        font.SetScale(HarfBuzzScale, HarfBuzzScale);
        font.SetFunctionsOpenType();
        return font;
    }
}
