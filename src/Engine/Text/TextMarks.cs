/*
 * Splits a text into code points and the colour that holds at each. Read walks the string and asks
 * ReadMark at each '<'; a length above 0 skips the mark, while 0 lets the '<' through as a plain
 * character. Open colours lie on a stack that ReadMark pushes and pops, so closing an inner colour
 * returns to the outer one.
 */
using System.Text;

namespace Plumora.Engine;

/// <summary>
/// Reads a text with colour marks, such as "&lt;color=#3074E9&gt;blue&lt;/color&gt;" or "&lt;color=red&gt;", into characters
/// and their colours. What only looks like a mark stays text.
/// </summary>
internal static class TextMarks
{
    private static readonly Dictionary<string, Color> s_names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["black"] = Color.Black, ["white"] = Color.White, ["red"] = Color.FromHex("FF0000"),
        ["green"] = Color.FromHex("008000"), ["lime"] = Color.FromHex("00FF00"), ["blue"] = Color.FromHex("0000FF"),
        ["yellow"] = Color.FromHex("FFFF00"), ["orange"] = Color.FromHex("FFA500"), ["purple"] = Color.FromHex("800080"),
        ["brown"] = Color.FromHex("A52A2A"), ["grey"] = Color.FromHex("808080"), ["gray"] = Color.FromHex("808080"),
        ["cyan"] = Color.FromHex("00FFFF"), ["magenta"] = Color.FromHex("FF00FF"), ["teal"] = Color.FromHex("008080"),
        ["navy"] = Color.FromHex("000080"), ["maroon"] = Color.FromHex("800000"), ["olive"] = Color.FromHex("808000"),
        ["silver"] = Color.FromHex("C0C0C0"),
    };

    /// <summary>The reader is handed on, so that reading a text leaves no garbage.</summary>
    public static void Read<T>(string text, T reader, Action<T, int, Color?> add)
    {
        // Made by the first colour mark that is understood; until then letters get null, which
        // leaves the choice to the label's own colour.
        Stack<Color>? colors = null;
        for (int i = 0; i < text.Length;)
        {
            if (text[i] == '<' && ReadMark(text.AsSpan(i), ref colors) is > 0 and var length)
            {
                i += length;
                continue;
            }

            // Half of a surrogate pair is dropped, yet used still moves the index on. Dropping
            // '\r' makes "\r\n" a single line break.
            var status = Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out int used);
            i += used;
            if (status == System.Buffers.OperationStatus.Done && rune.Value != '\r')
                add(reader, rune.Value, colors is { Count: > 0 } ? colors.Peek() : null);
        }
    }

    /// <summary>Length of the mark that the text begins with, or 0.</summary>
    private static int ReadMark(ReadOnlySpan<char> text, ref Stack<Color>? colors)
    {
        int end = text.IndexOf('>');
        if (end < 0)
            return 0;
        var mark = text[1..end];
        // Bold and italic marks are swallowed without effect.
        if (mark is "b" or "/b" or "i" or "/i")
            return end + 1;
        if (mark is "/color")
        {
            // A closing mark with nothing open is swallowed too.
            colors?.TryPop(out _);
            return end + 1;
        }

        // An unknown colour leaves its opening mark as text. "color=" must be in lower case,
        // though the names ignore case.
        if (!mark.StartsWith("color=") || !TryParse(mark[6..].Trim('"').ToString(), out var color))
            return 0;
        (colors ??= new Stack<Color>()).Push(color);
        return end + 1;
    }

    private static bool TryParse(string name, out Color color)
    {
        if (s_names.TryGetValue(name, out color))
            return true;
        // Accepts '#' with 6 or 8 digits, checked here so that FromHex gets only hex digits.
        if (name.Length is not (7 or 9) || name[0] != '#' || !name.AsSpan(1).ContainsOnlyHex())
            return false;
        color = Color.FromHex(name);
        return true;
    }

    private static bool ContainsOnlyHex(this ReadOnlySpan<char> text)
    {
        foreach (char digit in text)
        {
            if (!char.IsAsciiHexDigit(digit))
                return false;
        }

        return true;
    }
}
