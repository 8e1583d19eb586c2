namespace Plumora.Engine;

/// <summary>A letter of one face.</summary>
internal sealed class Glyph(FontFace face, int codepoint, ushort id, float advance)
{
    public FontFace Face { get; } = face;
    public int Codepoint { get; } = codepoint;
    public ushort Id { get; } = id;

    /// <summary>Distance to the next letter in ems.</summary>
    public float Advance { get; } = advance;

    /// <summary>What the renderer keeps with this letter.</summary>
    internal object? Surface { get; set; }
}
