using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Sets a text into lines. Characters are read once; other widths and font sizes only break the lines anew. Sizes are ems
/// until the font size is applied.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>From the baseline up and down, so that capitals stand in the middle of their line.</summary>
    private const float Ascent = 0.9f;
    private const float Descent = 0.28f;
    private const string NeverFirst = "、。，．！？：；）」』】〉》”’)!?.,:;%ーぁぃぅぇぉっゃゅょァィゥェォッャュョ…";

    /// <summary>French sets a space before these, as German does before three dots and other languages before a percent sign.</summary>
    private const string StaysWithTheWordBefore = "!?:;%…";

    private const string NeverLast = "（「『【〈《“‘(";

    private readonly List<Letter> m_letters = [];
    private readonly List<Line> m_lines = [];

    // While a text is read.
    private Fonts? m_fonts;
    private Glyph? m_before;
    private float m_end;
    private bool m_isJapanese;

    public IReadOnlyList<Letter> Letters => m_letters;
    public IReadOnlyList<Line> Lines => m_lines;

    /// <summary>In ems.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Lines that had to end within a Japanese phrase.</summary>
    public int BrokenPhrases { get; private set; }

    public void SetText(string text, Fonts fonts)
    {
        m_letters.Clear();
        m_lines.Clear();
        (m_fonts, m_end, m_before, m_isJapanese) = (fonts, 0, null, false);
        TextMarks.Read(text, this, static (layout, codepoint, color) => layout.Add(codepoint, color));
    }

    /// <summary>Answers whether the text kept within the width without a word being cut.</summary>
    public bool Break(float width, float lineSpacing)
    {
        m_lines.Clear();
        bool isWhole = true;
        int start = 0;
        int chance = -1, phrase = -1;
        BrokenPhrases = 0;
        for (int i = 0; i < m_letters.Count; i++)
        {
            var letter = m_letters[i];
            if (letter.IsBreak)
            {
                AddLine(start, i);
                start = i + 1;
                chance = phrase = -1;
                continue;
            }

            if (i > start && CanBreakBefore(i))
            {
                chance = i;
                if (IsPhrase(i))
                    phrase = i;
            }

            bool isSpace = letter.Glyph.Codepoint == ' ';
            if (isSpace || letter.X + letter.Glyph.Advance - m_letters[start].X <= width + 1e-4f || i == start)
                continue;
            isWhole &= chance > 0;
            BrokenPhrases += phrase > 0 ? 0 : 1;
            int end = phrase > 0 ? phrase : chance > 0 ? chance : i;
            AddLine(start, end);
            start = end;
            chance = phrase = -1;
            i = start;
        }

        AddLine(start, m_letters.Count);
        float widest = 0;
        foreach (var line in m_lines)
            widest = Math.Max(widest, line.Width);
        Size = new Vector2(widest, Ascent + Descent + (m_lines.Count - 1) * LineHeight(lineSpacing));
        return isWhole && widest <= width + 1e-4f;
    }

    /// <summary>The baseline of a line below the text's upper edge, in ems.</summary>
    public static float Baseline(int line, float lineSpacing) => Ascent + line * LineHeight(lineSpacing);

    private static float LineHeight(float lineSpacing) => (Ascent + Descent) * 0.95f * lineSpacing;

    private void Add(int codepoint, Color? color)
    {
        bool isBreak = codepoint == '\n';
        var glyph = m_fonts!.Get(isBreak ? ' ' : codepoint);
        if (m_before != null && !isBreak)
            m_end += m_fonts.Kerning(m_before, glyph);
        m_isJapanese |= JapanesePhrases.IsKana(codepoint);
        m_letters.Add(new Letter(glyph, m_end, color, isBreak));
        m_end += isBreak ? 0 : glyph.Advance;
        m_before = isBreak ? null : glyph;
    }

    private void AddLine(int start, int end)
    {
        int last = end;
        while (last > start && m_letters[last - 1].Glyph.Codepoint == ' ')
            last--;
        float width = last > start ? m_letters[last - 1].X + m_letters[last - 1].Glyph.Advance - m_letters[start].X : 0;
        m_lines.Add(new Line(start, last, width));
    }

    private bool CanBreakBefore(int index)
    {
        int before = m_letters[index - 1].Glyph.Codepoint, next = m_letters[index].Glyph.Codepoint;
        if (next == ' ')
            return false;
        if (before is ' ')
            return !(next < 0x10000 && StaysWithTheWordBefore.Contains((char)next));
        if (before is '-' or '\u200B')
            return true;
        return (IsIdeograph(before) || IsIdeograph(next))
            && !(next < 0x10000 && NeverFirst.Contains((char)next))
            && !(before < 0x10000 && NeverLast.Contains((char)before));
    }

    private bool IsPhrase(int index) => !m_isJapanese || JapanesePhrases.CanBegin(
        index > 1 ? m_letters[index - 2].Glyph.Codepoint : 0, m_letters[index - 1].Glyph.Codepoint, m_letters[index].Glyph.Codepoint);

    /// <summary>Lines of Chinese and Japanese break between any two characters; Korean breaks at its spaces.</summary>
    private static bool IsIdeograph(int codepoint) =>
        codepoint is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000;

    /// <summary>X counts from the start of the whole text.</summary>
    internal readonly record struct Letter(Glyph Glyph, float X, Color? Color, bool IsBreak);

    internal readonly record struct Line(int Start, int End, float Width);
}
