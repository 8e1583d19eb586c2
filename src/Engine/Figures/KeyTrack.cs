/*
 * Turns short authored texts into lookups by time, one of four-part vectors and one of names.
 * Parse is the only way to make a track: it splits the text and throws on a malformed key, and At
 * then searches the finished arrays, which don't change any more. Particle emitters ask KeyTrack
 * with the share of life as the time.
 */
using System.Globalization;
using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Values over time, written as "0: 1 1, 0.3: 1.2 0.8 OutBack". A key is reached with the ease that stands behind it,
/// softly without one, and at once with "Hold".
/// </summary>
public sealed class KeyTrack
{
    private readonly float[] m_times;
    private readonly Vector4[] m_values;
    /// <summary>
    /// Each ease leads from the key before to its own, null meaning Hold; the first is never read.
    /// </summary>
    private readonly Ease?[] m_eases;

    private KeyTrack(float[] times, Vector4[] values, Ease?[] eases) => (m_times, m_values, m_eases) = (times, values, eases);

    /// <summary>A single number is repeated in all four parts, so that "1.2" scales evenly.</summary>
    public static KeyTrack Parse(string text)
    {
        // Even an empty text gives one key, which then fails for want of a colon, so At can count
        // on a first key.
        string[] keys = text.Split(',', StringSplitOptions.TrimEntries);
        float[] times = new float[keys.Length];
        var values = new Vector4[keys.Length];
        var eases = new Ease?[keys.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            int colon = keys[i].IndexOf(':');
            if (colon < 0)
                throw new FormatException($"A key needs a time and a colon: \"{keys[i]}\" in \"{text}\"");
            times[i] = Number(keys[i].AsSpan(0, colon), text);
            // Equal times pass and make a jump: "0: 1, 0.5: 1, 0.5: 2" gives 2 from 0.5 on.
            if (i > 0 && times[i] < times[i - 1])
                throw new FormatException($"Keys run backwards in \"{text}\"");
            string[] words = keys[i][(colon + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            int count = words.Length;
            eases[i] = Ease.InOutSine;
            if (count > 0 && char.IsLetter(words[^1][0]))
            {
                count--;
                eases[i] = words[^1] == "Hold" ? null : Enum.Parse<Ease>(words[^1]);
            }

            if (count is 0 or > 4)
                throw new FormatException($"A key needs one to four numbers: \"{keys[i]}\" in \"{text}\"");
            var value = new Vector4(Number(words[0], text));
            // From two numbers on, missing parts are 1: "1.2 0.8" becomes 1.2, 0.8, 1, 1.
            for (int part = 1; part < 4; part++)
                value[part] = part < count ? Number(words[part], text) : count == 1 ? value.X : 1;
            values[i] = value;
        }

        return new KeyTrack(times, values, eases);
    }

    public Vector4 At(float time)
    {
        if (time <= m_times[0])
            return m_values[0];
        for (int i = 1; i < m_times.Length; i++)
        {
            if (time >= m_times[i])
                continue;
            if (m_eases[i] is not { } ease)
                return m_values[i - 1];
            // Time is before key i and not before key i - 1, so the divisor is above zero. Between
            // keys at 0.2 and 0.6, time 0.3 hands 0.25 to the ease.
            float share = Eases.Evaluate(ease, (time - m_times[i - 1]) / (m_times[i] - m_times[i - 1]));
            return m_values[i - 1] + (m_values[i] - m_values[i - 1]) * share;
        }

        return m_values[^1];
    }

    private static float Number(ReadOnlySpan<char> word, string text) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw new FormatException($"\"{word}\" is no number in \"{text}\"");
}

/// <summary>Names over time: "0: closed, 0.1: " shows the part "closed" and then the slot's usual one.</summary>
public sealed class NameTrack
{
    private readonly (float Time, string Name)[] m_keys;

    private NameTrack((float, string)[] keys) => m_keys = keys;

    public static NameTrack Parse(string text) => new(Array.ConvertAll(text.Split(','), key =>
    {
        int colon = key.IndexOf(':');
        if (colon < 0 || !float.TryParse(key.AsSpan(0, colon), CultureInfo.InvariantCulture, out float time))
            throw new FormatException($"A key needs a time and a colon: \"{key}\" in \"{text}\"");
        return (time, key[(colon + 1)..].Trim());
    }));

    /// <summary>The name at a time, or none before the first key.</summary>
    public string? At(float time)
    {
        string? name = null;
        // The search ends at the first later key, so keys must be written in ascending order. With
        // "0: closed, 0.1: " time 0.05 gives "closed", and 0.1 gives an empty name, not null.
        for (int i = 0; i < m_keys.Length && m_keys[i].Time <= time; i++)
            name = m_keys[i].Name;
        return name;
    }
}
