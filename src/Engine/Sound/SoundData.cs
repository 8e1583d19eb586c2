/*
 * Reads JSON with fallbacks for what is left out, and turns note names into frequencies.
 * SoundRecipe reads its fields through the extension methods, and its ReadLine calls Frequency for
 * each note it meets.
 */
using System.Globalization;
using System.Text.Json;

namespace Plumora.Engine;

/// <summary>Short ways to read what sound authors write.</summary>
internal static class SoundData
{
    private static readonly JsonDocumentOptions s_options = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    /// <summary>
    /// The document is not disposed, since elements read from it, such as the one SoundRecipe
    /// keeps, stop working once it is.
    /// </summary>
    public static JsonElement Parse(string text) => JsonDocument.Parse(text, s_options).RootElement;

    public static float Number(this JsonElement data, string name, float fallback = 0) =>
        data.TryGetProperty(name, out var value) ? value.GetSingle() : fallback;

    public static string Text(this JsonElement data, string name, string fallback = "") =>
        data.TryGetProperty(name, out var value) ? value.GetString() ?? fallback : fallback;

    public static float[] Numbers(this JsonElement data, string name) =>
        data.TryGetProperty(name, out var list) ? list.EnumerateArray().Select(value => value.GetSingle()).ToArray() : [];

    public static float At(this JsonElement list, int index, float fallback = 0) =>
        index < list.GetArrayLength() ? list[index].GetSingle() : fallback;

    /// <summary>"F#5" to cycles a second.</summary>
    public static float Frequency(ReadOnlySpan<char> note)
    {
        int step = char.ToUpperInvariant(note[0]) switch
        {
            'C' => 0, 'D' => 2, 'E' => 4, 'F' => 5, 'G' => 7, 'A' => 9, 'B' => 11,
            _ => throw new FormatException($"'{note}' is no note"),
        };
        var rest = note[1..];
        if (rest.Length > 0 && rest[0] is '#' or 'b')
        {
            step += rest[0] == '#' ? 1 : -1;
            rest = rest[1..];
        }

        int octave = int.Parse(rest, CultureInfo.InvariantCulture);
        // Counts octaves from A4: "F#5" has step 6, so (6 - 9) / 12 + 5 - 4 = 0.75, and 440 *
        // 2^0.75 is about 740. "Cb4" has step -1 and lands on B3.
        return 440 * MathF.Pow(2, (step - 9) / 12f + octave - 4);
    }
}
