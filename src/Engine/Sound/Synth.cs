/*
 * Mixes the notes of a recipe into one row of samples, or two for stereo. Play walks the notes in
 * order: Sound builds the row of a note, or takes it from m_played when an equal note came before,
 * and Add lays it into each ear at its start. Room and the closing fade follow once all notes are
 * in. One Random with a fixed seed goes through all of this, so the order of its draws is part of
 * the result. Read the returned rows before Dispose, which releases them with the others in
 * m_rows.
 */
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Plumora.Engine;

/// <summary>Turns a recipe into samples. Runs on any thread; the same recipe always gives the same samples.</summary>
internal sealed class Synth : IDisposable
{
    public const int Rate = 32000;
    private const float FullNote = 0.25f;
    /// <summary>
    /// Pitch is worked out anew once in this many samples, every half a millisecond. ReadBends and
    /// AddPartial have to use the same step, as one fills the table that the other indexes.
    /// </summary>
    private const int BendStep = 16;
    private const float EndFade = 0.03f;
    private const int Section = 3;
    private const float Inaudible = 1e-6f;

    private readonly Dictionary<(Instrument, float, float, Bend), SampleRow> m_played = [];
    /// <summary>
    /// Every row from Make, the ears included. Play releases note rows early and Dispose reaches
    /// them again, so a SampleRow has to bear being disposed twice.
    /// </summary>
    private readonly List<SampleRow> m_rows = [];

    /// <summary>One row of samples for each ear, before loudness is evened out. They go with this object.</summary>
    public SampleRow[] Play(SoundRecipe recipe)
    {
        // At least one sample, as Add divides by the length of a loop.
        int length = Math.Max(1, (int)MathF.Round(recipe.Seconds * Rate));
        SampleRow[] ears = recipe.IsStereo ? [Make(length), Make(length)] : [Make(length)];
        var chance = new Random(17);
        var timesLeft = recipe.Notes.CountBy(KeyOf).ToDictionary();
        foreach (var note in recipe.Notes)
        {
            // Nobody plays like a clock: in music every note is a little early or late, softer or louder.
            float human = recipe.IsStereo ? 1 : 0;
            // Between 2.7 ms early and 6.3 ms late. Numbers are drawn for one ear too, where human
            // is zero, so both kinds use up the same draws.
            float late = human * 0.009f * (chance.NextSingle() - 0.3f);
            float gain = note.Gain * (1 + human * 0.16f * (chance.NextSingle() - 0.5f));
            var row = Sound(note, chance);
            var samples = row.All;
            int start = (int)((note.At + late) * Rate);
            // Pan from -1 to 1 becomes an angle from 0 to a quarter turn. In the middle both ears
            // get 0.707 * 1.41, about 1; at -1 the first gets 1.41 and the second nothing. The
            // power of both together stays the same.
            float angle = (note.Pan + 1) * MathF.PI / 4;
            Add(samples, ears[0].All, start, ears.Length == 1 ? gain : gain * MathF.Cos(angle) * 1.41f, recipe.IsLoop);
            if (ears.Length > 1)
                Add(samples, ears[1].All, start, gain * MathF.Sin(angle) * 1.41f, recipe.IsLoop);
            // All notes of a piece together take more than the piece.
            if (--timesLeft[KeyOf(note)] == 0)
                row.Dispose();
        }

        // The room comes before the fade, so that what it adds also ends in silence. A loop isn't
        // faded, as its end runs on into its beginning.
        if (recipe.Room > 0)
            new Room(recipe.RoomSeconds, recipe.Room).AddTo(ears, recipe.IsLoop);
        if (!recipe.IsLoop)
        {
            foreach (var ear in ears)
                FadeEnd(ear.All, EndFade);
        }

        return ears;
    }

    public void Dispose() => m_rows.ForEach(static row => row.Dispose());

    private SampleRow Make(int length)
    {
        var row = new SampleRow(length);
        m_rows.Add(row);
        return row;
    }

    /// <summary>What rings on past the end of a loop sounds at its beginning, so no seam is heard.</summary>
    private static void Add(ReadOnlySpan<float> samples, Span<float> to, int start, float gain, bool isLoop)
    {
        // A note that comes early at the very beginning has a negative start. In a loop of 32000
        // samples, -80 becomes 31920; elsewhere the note just begins at 0.
        int at = start < 0 ? isLoop ? start + to.Length : 0 : start;
        if (isLoop)
            at %= to.Length;
        while (samples.Length > 0 && at < to.Length)
        {
            // In a loop of 10 samples, 5 samples from 8 on go to 8 and 9, then to 0, 1 and 2.
            // Without a loop the second round never comes, and the rest is dropped.
            int count = Math.Min(samples.Length, to.Length - at);
            Add(samples[..count], to.Slice(at, count), gain);
            samples = samples[count..];
            at = isLoop ? 0 : to.Length;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Add(ReadOnlySpan<float> samples, Span<float> to, float gain)
    {
        int i = 0;
        // Eight samples at once, and the loop below takes the rest: of 20 it gets the last 4.
        for (; i <= samples.Length - Vector256<float>.Count; i += Vector256<float>.Count)
            (Vector256.Create(to[i..]) + Vector256.Create(samples[i..]) * gain).CopyTo(to[i..]);
        for (; i < samples.Length; i++)
            to[i] += samples[i] * gain;
    }

    /// <summary>Notes with the same key sound the same.</summary>
    private static (Instrument, float, float, Bend) KeyOf(PlayedNote note) =>
        (note.Instrument, note.Frequency, note.Instrument.IsHeld ? note.Length : 0, note.Bend);

    /// <summary>
    /// The row is shared by all notes of the same key, so nobody may change it once it is returned.
    /// Noise is drawn only when it is first built.
    /// </summary>
    private SampleRow Sound(in PlayedNote note, Random chance)
    {
        var key = KeyOf(note);
        if (m_played.TryGetValue(key, out var row))
            return row;
        // The extra sample keeps a very short note from having an empty row.
        row = Make((int)(note.Instrument.SecondsOf(note.Frequency, note.Length) * Rate) + 1);
        var samples = row.All;
        var instrument = note.Instrument;
        int players = instrument.Detune > 0 ? Section : 1;
        // Players beside one another partly cancel each other out.
        float share = players > 1 ? 0.7f / MathF.Sqrt(players) : 1;
        for (int player = 0; player < players; player++)
        {
            // Detune counts in semitones and spreads the players evenly around the true pitch:
            // three of them stand at -1, 0 and 1 times Detune.
            float beside = MathF.Pow(2, instrument.Detune * (player - (players - 1) / 2f) / 12);
            // Without a table AddPartial can run through with a single angle. Vibrato differs
            // between players, so each has a table of its own, shared by all partials.
            float[]? bends = note.Bend == default && instrument.Vibrato.Depth == 0 ? null : ReadBends(note, player, samples.Length);
            foreach (var partial in instrument.Partials)
                AddPartial(samples, note, partial, note.Frequency * partial.Ratio * beside, player, FullNote * share, bends);
        }

        if (instrument.Breath > 0)
            AddBreath(samples, note, chance);
        if (instrument.Hiss.Gain > 0)
            AddHiss(samples, instrument.Hiss, chance);
        // The knock comes after the shaping, or a slow attack would swallow it.
        Shape(samples, note);
        if (instrument.Knock.Gain > 0)
            AddKnock(samples, instrument.Knock, chance);
        return m_played[key] = row;
    }

    private static void AddPartial(
        Span<float> samples, in PlayedNote note, Instrument.Partial partial, float frequency, int player, float gain, float[]? bends)
    {
        // Above half the rate, 16000 Hz, a tone would fold back as a wrong one. The limit of 13440
        // Hz leaves about three semitones for bending upwards.
        if (frequency > Rate * 0.42f)
            return;
        var instrument = note.Instrument;
        // A struck partial falls to a thousandth over its ringing time; a held one keeps its
        // loudness.
        double fade = instrument.IsHeld ? 1 : Math.Pow(10, -3.0 / (Instrument.RingAt(partial.Decay, note.Frequency) * Rate));
        var wave = new Wave(player * 1.7 * partial.Ratio, partial.Gain * gain, fade);
        // Most of a note's partials are gone long before the last one.
        int end = instrument.IsHeld ? samples.Length : (int)Math.Min(samples.Length, Math.Log(Inaudible / (partial.Gain * gain)) / Math.Log(fade));
        // The end is where gain times fade to the power of n reaches Inaudible. From 0.1 that is a
        // fall to 1e-5, or 5/3 of the ringing time. A partial that starts below it gets a negative
        // end, hence the zero.
        var heard = samples[..Math.Max(0, end)];
        // For held instruments Decay is the time in which the partial comes in.
        int opening = instrument.IsHeld ? Math.Min((int)(partial.Decay * Rate), heard.Length) : 0;
        if (opening > 0)
        {
            // The opening needs a buffer of its own: the row already holds other partials, which
            // this ramp mustn't touch.
            float[] comingIn = new float[opening];
            Play(comingIn, 0);
            for (int i = 0; i < opening; i++)
                heard[i] += comingIn[i] * (i / (partial.Decay * Rate));
        }

        // The wave goes on from where the opening left it, so the two calls can't change places.
        Play(heard[opening..], opening);

        void Play(Span<float> part, int from)
        {
            if (bends == null)
            {
                wave.Turn(2 * Math.PI * frequency / Rate);
                wave.AddTo(part);
                return;
            }

            for (int at = 0; at < part.Length;)
            {
                // Pieces end at multiples of BendStep counted from the start of the note. After an
                // opening of 100 samples the first piece has 12, up to 112, and the next 16.
                int step = (from + at) / BendStep, count = Math.Min((step + 1) * BendStep - from - at, part.Length - at);
                wave.Turn(2 * Math.PI * frequency * bends[step] / Rate);
                wave.AddTo(part.Slice(at, count));
                at += count;
            }
        }
    }

    /// <summary>
    /// Noise through a resonant filter that follows the pitch of the note. The more Breath, the
    /// wider the band and the less it sounds like a tone.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddBreath(Span<float> samples, in PlayedNote note, Random chance)
    {
        var instrument = note.Instrument;
        float low = 0, band = 0, soft = 0, sweep = 0, loud = 0, left = 1;
        float damping = Math.Clamp(instrument.Breath, 0.02f, 1.8f);
        float fade = instrument.IsHeld ? 1 : MathF.Pow(10, -3 / (instrument.BreathDecay * Rate));
        for (int i = 0; i < samples.Length; i++, left *= fade)
        {
            if (i % BendStep == 0)
            {
                float frequency = Math.Min(note.Frequency * (float)PitchAt(note, i), Rate * 0.15f);
                sweep = 2 * MathF.Sin(MathF.PI * frequency / Rate);
                // Narrow and low bands carry less of the noise; this keeps a sweep equally loud.
                loud = FullNote * instrument.BreathGain * MathF.Sqrt(damping * Rate / (frequency * 6));
            }

            // Each sample builds on the one before, and band reads the low that was just moved, so
            // the order matters.
            low += sweep * band;
            band += sweep * (chance.NextSingle() * 2 - 1 - low - damping * band);
            // A band of noise fades too slowly towards the high end, where it would hiss.
            soft += Math.Min(0.7f, sweep * 2.2f) * (band - soft);
            samples[i] += soft * loud * left;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddHiss(Span<float> samples, (float Low, float High, float Gain, float Later, float Seconds) hiss, Random chance)
    {
        var (above, below) = (Filter.HighPass(hiss.Low), Filter.LowPass(Math.Min(hiss.High, Rate * 0.45f)));
        // As loud as a note of that gain, however narrow the band.
        double loud = FullNote * hiss.Gain * 1.22 / Math.Sqrt((hiss.High - hiss.Low) / (Rate / 2f));
        // Falls evenly by ratio from Gain to Later within Seconds, and then stays there.
        double fade = Math.Pow(hiss.Later / hiss.Gain, 1 / (hiss.Seconds * Rate));
        int falling = (int)(hiss.Seconds * Rate);
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] += (float)(below.Step(above.Step(chance.NextDouble() * 2 - 1)) * loud);
            if (i < falling)
                loud *= fade;
        }
    }

    /// <summary>Times the note's own frequency, for every few samples.</summary>
    private static float[] ReadBends(in PlayedNote note, int player, int samples)
    {
        // One more for the samples left over: 100 samples need 7 entries.
        float[] bends = new float[samples / BendStep + 1];
        for (int i = 0; i < bends.Length; i++)
            bends[i] = (float)PitchAt(note, i * BendStep, player);
        return bends;
    }

    private static double PitchAt(in PlayedNote note, int sample, int player = 0)
    {
        float seconds = (float)sample / Rate, semitones = 0;
        if (note.Bend != default)
        {
            // Quick at first, then slower: after half the time it has gone 0.75 of the way. With
            // no time to bend it stands at To from the start.
            float t = note.Bend.Seconds <= 0 ? 1 : Math.Min(1, seconds / note.Bend.Seconds);
            semitones = note.Bend.From + (note.Bend.To - note.Bend.From) * t * (2 - t);
        }

        var (rate, depth) = note.Instrument.Vibrato;
        // Vibrato grows to its full depth in 0.4 seconds. Each further player wavers 7% slower and
        // from another point, so they don't move as one.
        if (depth > 0)
            semitones += depth * Math.Min(1, seconds * 2.5f) * MathF.Sin(2 * MathF.PI * rate * (1 - 0.07f * player) * seconds + player * 2);
        return Math.Pow(2, semitones / 12);
    }

    private static void Shape(Span<float> samples, in PlayedNote note)
    {
        var instrument = note.Instrument;
        int attack = Math.Min(samples.Length, (int)(instrument.Attack * Rate));
        for (int i = 0; i < attack; i++)
            samples[i] *= Soft((float)i / attack);
        FadeEnd(samples, instrument.IsHeld ? instrument.Release : EndFade);
    }

    /// <summary>
    /// Counts back from the end: the very last sample becomes exactly zero, so no click is heard.
    /// </summary>
    private static void FadeEnd(Span<float> samples, float seconds)
    {
        int release = Math.Min(samples.Length, (int)(seconds * Rate));
        for (int i = 0; i < release; i++)
            samples[^(i + 1)] *= Soft((float)i / release);
    }

    /// <summary>
    /// From 0 to 1 for t from 0 to 1, level at both ends: 0.25 gives about 0.16.
    /// </summary>
    private static float Soft(float t) => t * t * (3 - 2 * t);

    private static void AddKnock(Span<float> samples, (float Gain, float Frequency, float Seconds) knock, Random chance)
    {
        float low = 0, band = 0, sweep = 2 * MathF.Sin(MathF.PI * knock.Frequency / Rate);
        int length = Math.Min(samples.Length, (int)(knock.Seconds * Rate));
        for (int i = 0; i < length; i++)
        {
            low += sweep * band;
            band += sweep * (chance.NextSingle() * 2 - 1 - low - 0.9f * band);
            float left = 1 - (float)i / length;
            // The square takes the knock down to nothing at its end, and the first 24 samples ramp
            // up against a click.
            samples[i] += band * FullNote * knock.Gain * left * left * Math.Min(1, i / 24f);
        }
    }
}
