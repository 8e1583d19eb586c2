using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Engine;

public enum AnimatorParameter
{
    /// <summary>Stays set until a change of state uses it.</summary>
    Trigger,
    Flag,
    Number,
}

/// <summary>What a clip moves: a child by path ("" is the object itself), on top of how the child stands at rest.</summary>
public sealed record ClipTrack(string Child, KeyTrack? Move, KeyTrack? Turn, KeyTrack? Scale, KeyTrack? Color, KeyTrack? Shown);

/// <summary>Movements of an object's children, with events that call operations of the object's components by name.</summary>
public sealed record AnimatorClip(string Name, float Length, bool Loop, ClipTrack[] Tracks, FigureEvent[] Events);

public sealed record AnimatorChange(string To, string When, bool WhenValue, bool AtEnd);

/// <summary>
/// Offset names a number (0 to 1) that says where in the clip the state begins. A final state is never left by a parameter.
/// </summary>
public sealed record AnimatorState(string Name, AnimatorClip? Clip, AnimatorChange[] Changes, string? Offset, bool IsFinal);

/// <summary>States of one layer; the first is where it begins. The changes of "any" hold in every state.</summary>
public sealed record AnimatorLayer(AnimatorState[] States, AnimatorChange[] FromAny)
{
    public int Find(string state) => Array.FindIndex(States, found => found.Name == state);
}

/// <summary>The states, parameters and clips of content/animators/(name).json; read once per world and shared.</summary>
public sealed class AnimatorData
{
    private static readonly JsonSerializerOptions s_options = new(ContentFiles.Authored)
    {
        Converters = { new JsonStringEnumConverter<AnimatorParameter>() },
    };

    public required string Name { get; init; }
    public required IReadOnlyDictionary<string, AnimatorParameter> Parameters { get; init; }
    public required IReadOnlyList<AnimatorClip> Clips { get; init; }
    public required IReadOnlyList<AnimatorLayer> Layers { get; init; }

    public static AnimatorData? Get(string name)
    {
        var known = World.Current.Slot<Library>().Animators;
        if (known.TryGetValue(name, out var data))
            return data;
        try
        {
            data = World.Current.Content.ReadText($"animators/{name}.json") is { } text ? Read(name, text) : null;
            if (data == null)
                Log.Warning($"AnimatorData :: there is no animator {name}");
        }
        catch (Exception fault) when (fault is FormatException or JsonException or ArgumentException)
        {
            Log.Error($"AnimatorData :: {name} can't be read: {fault.Message}");
        }

        return known[name] = data;
    }

    internal static AnimatorData Read(string name, string text)
    {
        var file = JsonSerializer.Deserialize<AnimatorFile>(text, s_options) ?? new AnimatorFile();
        var clips = new Dictionary<string, AnimatorClip>();
        foreach (var (clipName, clip) in file.Clips)
            clips[clipName] = ReadClip(clipName, clip);
        return new AnimatorData
        {
            Name = name,
            Parameters = file.Parameters,
            Clips = [.. clips.Values],
            Layers = Array.ConvertAll(file.Layers, layer => ReadLayer(layer, clips, file.Parameters)),
        };
    }

    private static AnimatorClip ReadClip(string name, ClipEntry entry)
    {
        var tracks = new List<ClipTrack>();
        foreach (var (child, keys) in entry.Tracks)
        {
            tracks.Add(new ClipTrack(
                child, Track(keys.Move), Track(keys.Turn), Track(keys.Scale), Track(keys.Color), Track(keys.Shown)));
        }

        var events = new List<FigureEvent>();
        foreach (var (operation, time) in entry.Events)
            events.Add(new FigureEvent(time, operation));
        events.Sort(static (left, right) => left.Time.CompareTo(right.Time));
        return new AnimatorClip(name, entry.Length, entry.Loop, [.. tracks], [.. events]);
    }

    private static KeyTrack? Track(string? text) => text == null ? null : KeyTrack.Parse(text);

    private static AnimatorLayer ReadLayer(
        Dictionary<string, StateEntry> entries, Dictionary<string, AnimatorClip> clips,
        Dictionary<string, AnimatorParameter> parameters)
    {
        var states = new List<AnimatorState>();
        AnimatorChange[] fromAny = [];
        foreach (var (name, entry) in entries)
        {
            var changes = new List<AnimatorChange>();
            foreach (var (when, to) in entry.On)
            {
                string parameter = when.TrimStart('!');
                if (when != "end" && !parameters.ContainsKey(parameter))
                    throw new FormatException($"{name} waits for {parameter}, which is no parameter");
                if (!entries.ContainsKey(to))
                    throw new FormatException($"{name} goes to {to}, which is missing");
                changes.Add(new AnimatorChange(to, when == "end" ? "" : parameter, when[0] != '!', when == "end"));
            }

            if (name == "any")
            {
                fromAny = [.. changes];
                continue;
            }

            AnimatorClip? clip = null;
            if (entry.Clip != null && !clips.TryGetValue(entry.Clip, out clip))
                throw new FormatException($"{name} plays {entry.Clip}, which is missing");
            states.Add(new AnimatorState(name, clip, [.. changes], entry.Offset, entry.Final));
        }

        return new AnimatorLayer([.. states], fromAny);
    }

    private sealed class Library
    {
        public Dictionary<string, AnimatorData?> Animators { get; } = [];
    }

    private sealed class TrackKeys
    {
        public string? Move { get; set; }
        public string? Turn { get; set; }
        public string? Scale { get; set; }
        public string? Color { get; set; }
        public string? Shown { get; set; }
    }

    private sealed class ClipEntry
    {
        public float Length { get; set; }
        public bool Loop { get; set; }
        public Dictionary<string, TrackKeys> Tracks { get; set; } = [];
        public Dictionary<string, float> Events { get; set; } = [];
    }

    private sealed class StateEntry
    {
        public string? Clip { get; set; }
        public string? Offset { get; set; }
        public bool Final { get; set; }

        /// <summary>Parameter ("!" before it: while not set) or "end" to the next state.</summary>
        public Dictionary<string, string> On { get; set; } = [];
    }

    private sealed class AnimatorFile
    {
        public Dictionary<string, AnimatorParameter> Parameters { get; set; } = [];
        public Dictionary<string, ClipEntry> Clips { get; set; } = [];
        public Dictionary<string, StateEntry>[] Layers { get; set; } = [];
    }
}
