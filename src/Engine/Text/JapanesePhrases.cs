namespace Plumora.Engine;

/// <summary>
/// Japanese has no spaces, but its readers feel a line that ends within a word. Words mostly begin with something other than
/// hiragana and end with particles and endings that are written in it.
/// </summary>
internal static class JapanesePhrases
{
    private const string Ends = "、。，．！？：；）」』】〉》…";
    private const string Particles = "のをがにはへとでもやか";
    private const string Prefixes = "おご";

    /// <summary>What goes on with a verb that ends in て.</summary>
    private const string AfterTe = "いおかくしたてとなねのはまみもよるを";

    public static bool IsKana(int codepoint) => codepoint is >= 0x3041 and <= 0x30FF;

    /// <summary>Whether a phrase can begin with the third of these letters.</summary>
    public static bool CanBegin(int secondBefore, int before, int next)
    {
        if (!IsWide(before))
            return before >= 0x80 || !char.IsAsciiLetterOrDigit((char)before);
        if (before == 'を' || Ends.Contains((char)before))
            return true;
        if (before == 'て' && IsHiragana(next))
            return secondBefore != 'す' && !AfterTe.Contains((char)next);
        if (!IsHiragana(before) || IsHiragana(next) || Prefixes.Contains((char)before))
            return false;
        return IsHiragana(secondBefore) || Particles.Contains((char)before);
    }

    private static bool IsHiragana(int codepoint) => codepoint is >= 0x3041 and <= 0x309F;

    private static bool IsWide(int codepoint) => codepoint >= 0x2E80;
}
