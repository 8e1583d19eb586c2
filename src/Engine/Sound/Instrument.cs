using System.Text.Json;

namespace Plumora.Engine;

/// <summary>
/// How a note sounds: sine partials that ring out (struck) or last as long as the note (held), a knock at the start, and
/// noise: breath that follows the note, or a hiss that stays where it is.
/// </summary>
public sealed class Instrument
{
    /// <summary>
    /// Times the note's frequency, loudness beside the others, and seconds: until it can't be heard when struck (for the note A4),
    /// until it has come in when held.
    /// </summary>
    public readonly record struct Partial(float Ratio, float Gain, float Decay);

    public Partial[] Partials { get; private init; } = [];
    public bool IsHeld { get; private init; }
    public float Attack { get; private init; }
    public float Release { get; private init; }

    /// <summary>Loudness of a short wooden click at the start, its frequency and its seconds.</summary>
    public (float Gain, float Frequency, float Seconds) Knock { get; private init; }

    /// <summary>Width of a band of noise around the note, as a part of its frequency; 0 has none.</summary>
    public float Breath { get; private init; }

    public float BreathGain { get; private init; }
    public float BreathDecay { get; private init; }

    /// <summary>Noise between two frequencies, whatever the note: how loud at first, how loud later, and seconds between.</summary>
    public (float Low, float High, float Gain, float Later, float Seconds) Hiss { get; private init; }

    /// <summary>Slow swing of the pitch: times a second, and how far in semitones.</summary>
    public (float Rate, float Depth) Vibrato { get; private init; }

    /// <summary>Three players, each this many semitones beside the next; 0 plays alone.</summary>
    public float Detune { get; private init; }

    public static Instrument Read(JsonElement data)
    {
        bool isHeld = data.TryGetProperty("held", out var held) && held.GetBoolean();
        var partials = data.TryGetProperty("partials", out var list)
            ? list.EnumerateArray().Select(p => new Partial(p.At(0), Decibels.ToGain(p.At(1)), p.At(2, isHeld ? 0 : 1))).ToArray()
            : [];
        if (data.TryGetProperty("string", out var plucked))
            partials = ReadString(plucked);
        data.TryGetProperty("knock", out var knock);
        data.TryGetProperty("hiss", out var hiss);
        data.TryGetProperty("vibrato", out var vibrato);
        return new Instrument
        {
            Partials = partials,
            IsHeld = isHeld,
            Attack = data.Number("attack", 0.002f),
            Release = data.Number("release", 0.15f),
            Knock = knock.ValueKind == JsonValueKind.Array ? (Decibels.ToGain(knock.At(0)), knock.At(1), knock.At(2)) : default,
            Breath = data.Number("breath"),
            BreathGain = Decibels.ToGain(data.Number("breathGain")),
            BreathDecay = data.Number("breathDecay", 0.3f),
            Hiss = hiss.ValueKind == JsonValueKind.Array
                ? (hiss.At(0), hiss.At(1), Decibels.ToGain(hiss.At(2)), Decibels.ToGain(hiss.At(3)), hiss.At(4)) : default,
            Vibrato = vibrato.ValueKind == JsonValueKind.Array ? (vibrato.At(0), vibrato.At(1)) : default,
            Detune = data.Number("detune"),
        };
    }

    /// <summary>
    /// A string that is plucked somewhere along its length: what would stand still there is not heard, and a stiff string's high
    /// partials are a little sharp and soon gone.
    /// </summary>
    private static Partial[] ReadString(JsonElement data)
    {
        const double Stiffness = 0.0001;
        var (place, softness, seconds, dullness) = (data.Number("at"), data.Number("soft"), data.Number("seconds"), data.Number("dull"));
        double Strength(int k) => Math.Abs(Math.Sin(place * Math.PI * k)) / Math.Pow(k, softness);
        return Enumerable.Range(1, (int)data.Number("partials"))
            .Select(k => new Partial(
                (float)(k * Math.Sqrt(1 + Stiffness * k * k)), (float)(Strength(k) / Strength(1)), seconds / (1 + k * k / (dullness * dullness))))
            .ToArray();
    }

    /// <summary>High notes ring shorter than low ones.</summary>
    public static float RingAt(float decay, float frequency) => decay * Math.Clamp(MathF.Pow(440 / frequency, 0.45f), 0.35f, 2);

    /// <summary>From the start of a note until nothing of it is left.</summary>
    public float SecondsOf(float frequency, float length)
    {
        if (IsHeld)
            return length + Release;
        float longest = Math.Max(Breath > 0 ? Attack + BreathDecay : 0, Attack + Hiss.Seconds);
        foreach (var partial in Partials)
            longest = Math.Max(longest, Attack + RingAt(partial.Decay, frequency));
        return longest;
    }
}
