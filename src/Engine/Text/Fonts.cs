using SkiaSharp;

namespace Plumora.Engine;

/// <summary>
/// Finds the letter for each character: the display face first, then the faces of other scripts. Chinese, Japanese and Korean
/// share characters that each writes in its own way, so the language decides which face is asked first.
/// </summary>
public sealed class Fonts
{
    private static readonly FontFace[] s_japaneseFirst =
        [FontFace.Display, FontFace.Cyrillic, FontFace.Japanese, FontFace.Korean, FontFace.Chinese];

    private static readonly FontFace[] s_chineseFirst =
        [FontFace.Display, FontFace.Cyrillic, FontFace.Chinese, FontFace.Japanese, FontFace.Korean];

    private static readonly FontFace[] s_koreanFirst =
        [FontFace.Display, FontFace.Cyrillic, FontFace.Korean, FontFace.Japanese, FontFace.Chinese];

    private readonly Dictionary<int, Glyph> m_glyphs = [];
    private readonly Dictionary<long, float> m_kerning = [];
    private FontFace[] m_order = s_japaneseFirst;

    /// <summary>The fonts of this thread's world.</summary>
    public static Fonts Current => World.Current.Slot<Fonts>();

    /// <summary>The language of the texts: the first two letters of a locale id count.</summary>
    public string Language
    {
        get;
        set
        {
            field = value;
            var order = value.StartsWith("zh") ? s_chineseFirst : value.StartsWith("ko") ? s_koreanFirst : s_japaneseFirst;
            if (order == m_order)
                return;
            m_order = order;
            m_glyphs.Clear();
            Version++;
        }
    } = "en";

    /// <summary>Grows when texts have to be laid out anew.</summary>
    internal int Version { get; private set; }

    /// <summary>Whether every character of a text has a letter.</summary>
    public bool CanShow(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (rune.Value is not ('?' or '\n') && Get(rune.Value).Codepoint == '?')
                return false;
        }

        return true;
    }

    internal Glyph Get(int codepoint)
    {
        if (m_glyphs.TryGetValue(codepoint, out var glyph))
            return glyph;
        glyph = Find(codepoint);
        m_glyphs[codepoint] = glyph;
        return glyph;
    }

    internal float Kerning(Glyph left, Glyph right)
    {
        if (left.Face != right.Face || left.Codepoint == ' ' || right.Codepoint == ' ')
            return 0;
        long pair = (long)left.Codepoint << 32 | (uint)right.Codepoint;
        if (!m_kerning.TryGetValue(pair, out float kerning))
        {
            kerning = left.Face.Kerning(left.Codepoint, right.Codepoint);
            m_kerning[pair] = kerning;
        }

        return kerning;
    }

    private Glyph Find(int codepoint)
    {
        const float MeasureSize = 256;
        foreach (var face in m_order)
        {
            using var font = new SKFont(face.Typeface, MeasureSize) { LinearMetrics = true, Hinting = SKFontHinting.None };
            ushort id = font.GetGlyph(codepoint);
            if (id != 0)
                return new Glyph(face, codepoint, id, font.MeasureText([id]) / MeasureSize * face.Scale);
        }

        return codepoint == '?' ? new Glyph(FontFace.Display, codepoint, 0, 0.5f) : Get('?');
    }
}
