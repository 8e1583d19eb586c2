namespace Plumora.Engine;

/// <summary>
/// One drawing in many colours. "hats/straw@F2D38A,E86A5A" is the picture hats/straw with its dyes exchanged: the file
/// lists in "data-dyes" which of its colours belong together, each dye as "base light shade line".
/// </summary>
internal static class PictureDyes
{
    public const char Mark = '@';

    public static (string File, string[] Dyes) Split(string name)
    {
        int mark = name.IndexOf(Mark);
        return mark < 0 ? (name, []) : (name[..mark], name[(mark + 1)..].Split(','));
    }

    /// <summary>The dyes that a drawing names, or none.</summary>
    public static string? Of(string text) => PictureShelf.Attribute(text, "data-dyes");

    /// <summary>A dye that isn't given keeps the file's colours.</summary>
    public static string Apply(string text, string fileDyes, string[] dyes)
    {
        var exchange = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        string[] groups = fileDyes.Split(',');
        for (int i = 0; i < groups.Length && i < dyes.Length; i++)
        {
            string[] before = groups[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            string[] after = TonesOf(Color.FromHex(dyes[i]));
            for (int tone = 0; tone < before.Length && tone < after.Length; tone++)
                exchange[before[tone]] = after[tone];
        }

        char[] dyed = text.ToCharArray();
        var colours = exchange.GetAlternateLookup<ReadOnlySpan<char>>();
        for (int sign = text.IndexOf('#'); sign >= 0; sign = text.IndexOf('#', sign + 1))
        {
            if (sign + 7 <= text.Length && colours.TryGetValue(text.AsSpan(sign + 1, 6), out string? colour))
                colour.CopyTo(0, dyed, sign + 1, 6);
        }

        return new string(dyed);
    }

    /// <summary>The colour itself, where light falls on it, where it lies in shade, and its contour: warm, never black.</summary>
    private static string[] TonesOf(Color color) =>
    [
        ToHex(color),
        ToHex(Color.Lerp(color, Color.White, 0.45f)),
        ToHex(color * new Color(0.87f, 0.78f, 0.8f)),
        ToHex(color * new Color(0.64f, 0.52f, 0.55f)),
    ];

    private static string ToHex(Color color) => $"{Part(color.R):X2}{Part(color.G):X2}{Part(color.B):X2}";

    private static int Part(float value) => (int)(value * 255 + 0.5f);
}
