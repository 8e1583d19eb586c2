/*
 * Reads the JSON files listed under the sounds folder in the constructor, but makes recipes and
 * clips only when they are asked for. ReadFile sorts content by path and file name into
 * instruments, mixer data or events. The JSON of an event waits in m_data until FindRecipe makes a
 * SoundRecipe of it, which FindClip wraps in an AudioClip. Both are kept by name, so later
 * requests get the same object.
 */
using System.Text.Json;

namespace Plumora.Engine;

/// <summary>What sound authors wrote: instruments, and events by name in files that group them.</summary>
public sealed class SoundBank
{
    private const string Folder = "sounds";
    private const string MusicFolder = "sounds/music/";

    private readonly ContentFiles m_content;
    private readonly ContentNames m_names = new("SoundBank :: a sound stands twice: ");
    private readonly ContentNames m_instrumentNames = new("SoundBank :: an instrument stands twice: ");
    private readonly Dictionary<string, Instrument> m_instruments = [];
    private readonly Dictionary<string, JsonElement> m_data = [];
    private readonly Dictionary<string, SoundRecipe> m_recipes = [];
    private readonly Dictionary<string, AudioClip> m_clips = [];

    public SoundBank(ContentFiles content)
    {
        m_content = content;
        var events = new List<SoundEvent>();
        foreach (string path in content.List(Folder, ".json"))
        {
            // A file that can't be read is logged and the loop goes on with the next; what it
            // added before the fault stays.
            try
            {
                ReadFile(path, events);
            }
            catch (Exception fault) when (fault is JsonException or FormatException or InvalidOperationException)
            {
                Log.Error($"SoundBank :: {path} can't be read: {fault.Message}");
            }
        }

        Events = events;
    }

    /// <summary>One sound event as it is listed: its group is the path of its file, "MUSIC/Metagame" for music in a folder.</summary>
    public readonly record struct SoundEvent(string Name, string Group, JsonElement Data);

    public IReadOnlyList<SoundEvent> Events { get; }

    /// <summary>Loudness groups, snapshots and presets.</summary>
    public JsonElement Mixer { get; private set; } = SoundData.Parse("{}");

    /// <summary>All that were asked for so far.</summary>
    public IReadOnlyCollection<AudioClip> Clips => m_clips.Values;

    public Instrument? FindInstrument(string name) => m_instruments.GetValueOrDefault(name);

    /// <summary>
    /// Made at the first request, under the lock, so that threads asking at once get the same
    /// recipe. An unknown name gives null and is not remembered.
    /// </summary>
    public SoundRecipe? FindRecipe(string name)
    {
        lock (m_recipes)
        {
            if (!m_recipes.TryGetValue(name, out var recipe) && m_data.TryGetValue(name, out var data))
                m_recipes[name] = recipe = new SoundRecipe(this, name, data);
            return recipe;
        }
    }

    /// <summary>The clip of an event, or none. It is the same each time, so that its samples are made once.</summary>
    public AudioClip? FindClip(string name)
    {
        if (!m_clips.TryGetValue(name, out var clip) && FindRecipe(name) is { } recipe)
            m_clips[name] = clip = new AudioClip(recipe);
        return clip;
    }

    /// <summary>A music clip by its resource path, such as "Audio/Music/Metagame/mus_island".</summary>
    public AudioClip? LoadMusic(string path)
    {
        const string Root = "Audio/Music/";
        // The path must match a file, but the clip is found by its last part alone:
        // "Audio/Music/Metagame/mus_island" checks for sounds/music/Metagame/mus_island.json, then
        // asks for "mus_island".
        if (!path.StartsWith(Root, StringComparison.Ordinal) || !m_content.Exists(MusicFolder + path[Root.Length..] + ".json"))
            return null;
        return FindClip(path[(path.LastIndexOf('/') + 1)..]);
    }

    private void ReadFile(string path, List<SoundEvent> events)
    {
        var root = SoundData.Parse(m_content.ReadText(path) ?? "{}");
        string name = Path.GetFileNameWithoutExtension(path);
        if (path.StartsWith(MusicFolder, StringComparison.Ordinal))
        {
            string folder = Path.GetDirectoryName(path)!.Replace('\\', '/');
            // The whole file is one event. The slice keeps the slash before the subfolder:
            // "sounds/music/Metagame" leaves "/Metagame", and a file directly in the music folder
            // leaves nothing, so its group is "MUSIC".
            Add(path, name, "MUSIC" + folder[(MusicFolder.Length - 1)..], root, events);
            return;
        }

        switch (name)
        {
            case "instruments":
                foreach (var instrument in root.EnumerateObject())
                {
                    if (m_instrumentNames.Add(instrument.Name, path))
                        m_instruments.Add(instrument.Name, Instrument.Read(instrument.Value));
                }

                break;
            case "mixer":
                Mixer = root;
                break;
            default:
                // Here each property is an event of its own, and they share the file's name in
                // capitals as their group.
                foreach (var sound in root.EnumerateObject())
                    Add(path, sound.Name, name.ToUpperInvariant(), sound.Value, events);
                break;
        }
    }

    private void Add(string path, string name, string group, JsonElement data, List<SoundEvent> events)
    {
        // When m_names refuses a name, neither m_data nor the list gets the entry, so the two stay
        // in step.
        if (!m_names.Add(name, path))
            return;
        m_data.Add(name, data);
        events.Add(new SoundEvent(name, group, data));
    }
}
