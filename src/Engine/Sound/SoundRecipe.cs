/*
 * Turns a sound's JSON into a flat list of timed notes. The constructor settles the simple fields,
 * taking what is missing from the recipe named by "like"; the notes wait until Notes is first
 * used. ReadNotes then copies the other recipe's notes, changed in pitch, speed and instrument,
 * and adds its own parts. With a tempo a part goes through ReadBars, which calls ReadLine for each
 * bar; without one it goes to ReadLine directly.
 */
using System.Text.Json;

namespace Plumora.Engine;

/// <summary>One note of a recipe, ready to be played.</summary>
internal readonly record struct PlayedNote(
    Instrument Instrument, float Frequency, float At, float Length, float Gain, float Pan, Bend Bend);

/// <summary>Where the pitch starts and ends, in semitones beside the note, and how long it takes.</summary>
internal readonly record struct Bend(float From, float To, float Seconds);

/// <summary>A sound as its author wrote it: notes on instruments, either in seconds or, with a tempo, in bars.</summary>
public sealed class SoundRecipe
{
    /// <summary>
    /// Share of RoomSeconds added after the last note: 0.7 s of room makes a sound 0.42 s longer.
    /// </summary>
    private const float Ring = 0.6f;
    private const float ShortestRise = 0.03f;

    private readonly SoundBank m_bank;
    private readonly JsonElement m_data;
    /// <summary>
    /// Read on first use and just once; an exception from ReadNotes is kept and thrown again at
    /// each later use.
    /// </summary>
    private readonly Lazy<List<PlayedNote>> m_notes;

    internal SoundRecipe(SoundBank bank, string name, JsonElement data)
    {
        m_bank = bank;
        Name = name;
        m_data = data;
        Original = data.Text("like") is { Length: > 0 } like ? bank.FindRecipe(like) : null;
        // Level adds to the original's, while the fields below replace theirs: -2 on top of -3
        // gives -5, but a tempo of 90 over 120 gives 90.
        Level = data.Number("level") + (Original?.Level ?? 0);
        Tempo = data.Number("tempo", Original?.Tempo ?? 0);
        Bars = (int)data.Number("bars", Original?.Bars ?? 0);
        Beats = data.Number("beats", Original?.Beats ?? 4);
        Room = data.Number("room", Original?.Room ?? 0.12f);
        RoomSeconds = data.Number("roomSeconds", Original?.RoomSeconds ?? 0.7f);
        Rise = data.Number("rise", Original?.Rise ?? ShortestRise);
        IsLoop = data.TryGetProperty("loop", out var loop) ? loop.GetBoolean() : Original?.IsLoop ?? false;
        m_notes = new Lazy<List<PlayedNote>>(ReadNotes);
    }

    public string Name { get; }

    /// <summary>Decibels beside the usual loudness of its kind.</summary>
    public float Level { get; }

    public bool IsLoop { get; }

    /// <summary>Seconds in which music and ambience come in, wherever they begin.</summary>
    public float Rise { get; }

    public float Room { get; }
    public float RoomSeconds { get; }

    /// <summary>Music and ambience are rendered for two ears; effects come from one place.</summary>
    public bool IsStereo => Tempo > 0;

    /// <summary>Length when played at its own pitch.</summary>
    public float Seconds => IsLoop ? LoopSeconds : LastSound + (Room > 0 ? RoomSeconds * Ring : 0);

    internal List<PlayedNote> Notes => m_notes.Value;

    private SoundRecipe? Original { get; }
    private float Tempo { get; }
    private float Beats { get; }
    private int Bars { get; }
    /// <summary>
    /// Needs a tempo above 0: 4 beats at 120 a minute last 2 seconds.
    /// </summary>
    internal float BarSeconds => Beats * 60 / Tempo;
    /// <summary>
    /// Without a tempo, "seconds" is read from this recipe alone, not from the original; if it is
    /// left out, the loop ends with its last sound.
    /// </summary>
    private float LoopSeconds => Tempo > 0 ? Bars * BarSeconds : m_data.Number("seconds", LastSound);
    private float LastSound => Notes.Count == 0 ? 0 : Notes.Max(n => n.At + n.Instrument.SecondsOf(n.Frequency, n.Length));

    private List<PlayedNote> ReadNotes()
    {
        var notes = new List<PlayedNote>();
        if (Original != null)
        {
            float shift = MathF.Pow(2, m_data.Number("shift") / 12);
            // With a tempo, the speed follows from both tempos: 120 over 100 gives 1.2, so a note
            // at 2.4 s moves to 2 s.
            float speed = Tempo > 0 ? Tempo / Original.Tempo : m_data.Number("speed", 1);
            var players = ReadPlayers();
            foreach (var note in Original.Notes)
            {
                var (instrument, higher, louder) = players.GetValueOrDefault(note.Instrument, (note.Instrument, 1, 1));
                // Changes a copy, so the original's notes stay as they were. Pan and Bend carry
                // over untouched, the bend's seconds included, whatever the speed.
                notes.Add(note with
                {
                    Instrument = instrument, Frequency = note.Frequency * shift * higher, Gain = note.Gain * louder,
                    At = note.At / speed, Length = note.Length / speed,
                });
            }
        }

        if (m_data.TryGetProperty("parts", out var parts))
        {
            foreach (var part in parts.EnumerateArray())
                ReadPart(part, notes);
        }

        return notes;
    }

    /// <summary>Who plays the other sound's notes in place of an instrument, in which octave and how loud.</summary>
    private Dictionary<Instrument, (Instrument, float, float)> ReadPlayers()
    {
        var players = new Dictionary<Instrument, (Instrument, float, float)>();
        if (m_data.TryGetProperty("instead", out var instead))
        {
            foreach (var other in instead.EnumerateObject())
            {
                // Written as [name, semitones, decibels]: 12 semitones double the frequency, and
                // numbers left out count as 0.
                players[FindInstrument(other.Name)] =
                    (FindInstrument(other.Value[0].GetString()!), MathF.Pow(2, other.Value.At(1) / 12), Decibels.ToGain(other.Value.At(2)));
            }
        }

        return players;
    }

    private Instrument FindInstrument(string name) =>
        m_bank.FindInstrument(name) ?? throw new FormatException($"{Name}: no instrument is named '{name}'");

    private void ReadPart(JsonElement part, List<PlayedNote> notes)
    {
        var instrument = FindInstrument(part.Text("play"));
        part.TryGetProperty("bend", out var bend);
        // What the part's notes share. Frequency stays 0 until ReadLine sets it, and a length of 0
        // lets the signs decide.
        var common = new PlayedNote(
            instrument, 0, part.Number("at"), part.Number("length"), Decibels.ToGain(part.Number("gain")), part.Number("pan"),
            bend.ValueKind == JsonValueKind.Array ? new Bend(bend.At(0), bend.At(1), bend.At(2, 0.1f)) : default);
        if (Tempo > 0)
            ReadBars(part, common, notes);
        else
            ReadLine(part.Text("notes"), part.Number("step", 0.08f), common, notes);
    }

    /// <summary>Each bar's signs share it evenly. Phrases are played in their order, again and again until the piece is full.</summary>
    private void ReadBars(JsonElement part, PlayedNote common, List<PlayedNote> notes)
    {
        var bars = new List<string>();
        if (part.TryGetProperty("phrases", out var phrases))
        {
            foreach (string phrase in part.Text("order").Split(' ', StringSplitOptions.RemoveEmptyEntries))
                bars.AddRange(phrases.Text(phrase).Split('|'));
        }
        else
        {
            bars.AddRange(part.Text("notes").Split('|'));
        }

        for (int bar = 0; bar < Bars; bar++)
        {
            // Starts over when the written bars run out: with 3 written, bar 4 plays the one at
            // index 1.
            string line = bars[bar % bars.Count];
            int signs = line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
            // Four signs in a 2-second bar take 0.5 s each. Each bar's start is worked out afresh,
            // so rounding in ReadLine doesn't add up from bar to bar.
            if (signs > 0)
                ReadLine(line, BarSeconds / signs, common with { At = common.At + bar * BarSeconds }, notes);
        }
    }

    /// <summary>"." rests, "-" holds what sounds, "+" joins notes, "!" and "?" after a note play it louder or softer.</summary>
    private static void ReadLine(string line, float step, PlayedNote common, List<PlayedNote> notes)
    {
        // Index of the first note a "-" may lengthen. It begins at the end of the list, so a hold
        // can't reach back into an earlier bar or part.
        int first = notes.Count;
        float at = common.At;
        foreach (string sign in line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (sign == "-")
            {
                // With a step of 0.5, "C4+E4 -" makes both notes 1 s long. Where the part sets a
                // length, "-" only lets time pass.
                for (int i = first; i < notes.Count && common.Length == 0; i++)
                    notes[i] = notes[i] with { Length = notes[i].Length + step };
            }
            else if (sign != ".")
            {
                first = notes.Count;
                float accent = sign[^1] switch { '!' => 1.45f, '?' => 0.6f, _ => 1 };
                foreach (string note in sign.TrimEnd('!', '?').Split('+'))
                {
                    notes.Add(common with
                    {
                        Frequency = SoundData.Frequency(note),
                        At = at,
                        Length = common.Length > 0 ? common.Length : step,
                        Gain = common.Gain * accent,
                    });
                }
            }
            else
            {
                // Leaves nothing to hold, so a "-" after a rest stays silent.
                first = notes.Count;
            }

            at += step;
        }
    }
}
