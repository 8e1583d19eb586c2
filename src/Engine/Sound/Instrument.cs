using System.Text.Json;

namespace Plumora.Engine;

/// <summary>
/// How a note sounds: sine partials that ring out (struck) or last as long as the note (held), a knock at the start, and
/// breath made of filtered noise.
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
        data.TryGetProperty("knock", out var knock);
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
            Vibrato = vibrato.ValueKind == JsonValueKind.Array ? (vibrato.At(0), vibrato.At(1)) : default,
            Detune = data.Number("detune"),
        };
    }

    /// <summary>High notes ring shorter than low ones.</summary>
    public static float RingAt(float decay, float frequency) => decay * Math.Clamp(MathF.Pow(440 / frequency, 0.45f), 0.35f, 2);

    /// <summary>From the start of a note until nothing of it is left.</summary>
    public float SecondsOf(float frequency, float length)
    {
        if (IsHeld)
            return length + Release;
        float longest = Breath > 0 ? Attack + BreathDecay : 0;
        foreach (var partial in Partials)
            longest = Math.Max(longest, Attack + RingAt(partial.Decay, frequency));
        return longest;
    }
}
