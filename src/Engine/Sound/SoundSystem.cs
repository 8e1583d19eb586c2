namespace Plumora.Engine;

/// <summary>
/// Plays named sound events on scene objects. All events stand as objects below it, grouped like the files they come from.
/// An unknown name is silence. Loops end with their object, short sounds play out.
/// </summary>
public sealed class SoundSystem : Component
{
    public const string MixerEvent = "DynamicMixer";

    private const string ButtonGroup = "UI";

    private readonly Dictionary<string, AudioComponent> m_components = [];
    private readonly List<SoundVoice> m_voices = [];
    private readonly HashSet<string> m_unknown = [];
    private readonly HashSet<SceneObject> m_preparedGroups = [];
    private double m_lastTime;
    private bool m_isSilenced;

    /// <summary>The sound system of this thread's world, or none: the game then plays on in silence.</summary>
    public static SoundSystem? Instance =>
        World.CurrentOrNone?.Slot<Holder>().System is { IsAlive: true, Object.IsRemoving: false } system ? system : null;

    /// <summary>
    /// Makes the world's sound system, with a place to be heard or without one. A program that starts in a hurry reads the bank
    /// on another thread meanwhile.
    /// </summary>
    public static SoundSystem Create(ISoundOutput? output = null, SoundBank? bank = null)
    {
        var system = new SceneObject("Sound").Add(new SoundSystem { Output = output, Bank = bank! });
        system.World.Scenes.KeepAlive(system.Object);
        return system;
    }

    public SoundBank Bank { get; private set; }

    public AudioMixer Mixer { get; private set; } = null!;

    /// <summary>The audio clock: real seconds.</summary>
    public double Time => World.Time.RealTimeExact;

    private SoundSystem() => Bank = null!;

    /// <summary>False without a sound card.</summary>
    public bool IsHeard => Output is { IsHeard: true };

    private ISoundOutput? Output { get; init; }

    /// <summary>Starts an event within this frame. The callback gets its name when it has played out.</summary>
    public bool Play(string name, SceneObject? source = null, Action<string>? finished = null)
    {
        if (!m_components.TryGetValue(name, out var component))
        {
            if (m_unknown.Add(name))
                Log.Info($"SoundSystem :: no sound is named {name}");
            return false;
        }

        if (component.Clip is not { } clip)
            return false;
        Output?.Prepare(clip, isUrgent: true);
        Prepare(component.Object.Parent!);
        m_voices.Add(new SoundVoice(component, clip, source, finished, component.TakeEntry(clip.Recipe)) { Semitones = component.Vary() });
        return true;
    }

    public void Stop(string name, SceneObject? source = null) => ForEach(name, source, static voice => voice.Stop());

    public void Pause(string name, SceneObject? source = null) => ForEach(name, source, static voice => voice.IsPaused = true);

    public void Unpause(string name, SceneObject? source = null) => ForEach(name, source, static voice => voice.IsPaused = false);

    /// <summary>A step of the event's scale, such as the row of a board, or semitones when it has none.</summary>
    public void SetPitch(string name, float pitch, SceneObject? source = null) =>
        ForLatest(name, source, voice => voice.Semitones = voice.Component.SemitonesOf(pitch));

    /// <summary>From -1 (left) to 1 (right).</summary>
    public void SetPan(string name, float pan, SceneObject? source = null) =>
        ForEach(name, source, voice => voice.Pan = Math.Clamp(pan, -1, 1));

    public void SetVolume(string name, float decibels, SceneObject? source = null) =>
        ForEach(name, source, voice => voice.Decibels = decibels);

    /// <summary>Lets the event that belongs to the switch go on in place of the one that sounds.</summary>
    public void SetSwitch(string name, string switchName, SceneObject? source = null)
    {
        if (!m_components.TryGetValue(name, out var component) || !component.Switches.TryGetValue(switchName, out string? other)
            || Bank.FindClip(other) is not { } clip || Latest(name, source) is not { } sounding || sounding.Clip.Name == other)
        {
            return;
        }

        sounding.Stop();
        Output?.Prepare(clip, isUrgent: true);
        m_voices.Add(new SoundVoice(component, clip, source, sounding.Finished) { IsPaused = sounding.IsPaused });
    }

    /// <summary>One of "Pitch", "Pan" and "Volume" of a sounding event.</summary>
    public void SetParameter(string name, string parameter, float value, SceneObject? source = null)
    {
        switch (parameter)
        {
            case "Pitch": SetPitch(name, value, source); break;
            case "Pan": SetPan(name, value, source); break;
            case "Volume": SetVolume(name, value, source); break;
        }
    }

    public void AddPreset(string mixerEvent, string preset)
    {
        if (mixerEvent == MixerEvent)
            Mixer.AddPreset(preset);
    }

    public void RemovePreset(string mixerEvent, string preset)
    {
        if (mixerEvent == MixerEvent)
            Mixer.RemovePreset(preset);
    }

    public bool IsPlaying(string name, SceneObject? source = null) => Latest(name, source) != null;

    /// <summary>The object whose name and those above it, joined by "_", read like this.</summary>
    public SceneObject? FindByHierarchy(string hierarchy) => FindByHierarchy(Object, HierarchyOf(Object), hierarchy);

    /// <summary>The names from the root down to the object, joined by "_".</summary>
    public static string HierarchyOf(SceneObject named) =>
        named.Parent == null ? named.Name : HierarchyOf(named.Parent) + "_" + named.Name;

    /// <summary>Lets a component answer to an event's name; false when another one does already.</summary>
    public bool RegisterListener(string name, AudioComponent component) =>
        m_components.TryAdd(name, component) || m_components[name] == component;

    /// <summary>Makes a clip's samples in the background, so that it can start at once.</summary>
    public bool Load(AudioClip clip)
    {
        Output?.Prepare(clip, isUrgent: true);
        return Output != null;
    }

    protected internal override void OnCreate()
    {
        Bank ??= new SoundBank(World.Content);
        Mixer = new AudioMixer(Bank.Mixer.Text("name", "Main"), Bank.Mixer);
        m_lastTime = Time;
        var groups = new Dictionary<string, SceneObject>();
        foreach (var sound in Bank.Events)
        {
            var place = new SceneObject(sound.Name, GroupOf(sound.Group, groups));
            bool isMusic = sound.Group.StartsWith("MUSIC", StringComparison.Ordinal);
            var component = place.Add(new AudioComponent { IsDynamic = !isMusic, Mixer = Mixer });
            component.Volume = isMusic ? "MusicVolume" : "SoundsVolume";
            component.Read(sound.Data);
            if (!isMusic)
                component.Clip = Bank.FindClip(sound.Name);
            m_components[sound.Name] = component;
        }

        // Every screen has buttons.
        if (groups.TryGetValue(ButtonGroup, out var buttons))
            Prepare(buttons);
        World.Slot<Holder>().System = this;
    }

    protected internal override void LateTick()
    {
        float seconds = (float)(Time - m_lastTime);
        m_lastTime = Time;
        Mixer.Step(seconds, World.Time.Delta);
        int count = m_voices.Count;
        bool hasEnded = false;
        for (int i = 0; i < count; i++)
        {
            var voice = m_voices[i];
            bool isNew = !voice.HasStarted && !voice.IsPaused;
            if (isNew)
                Begin(voice);
            if (voice.Clip.Recipe.IsLoop && voice.Source is { IsAlive: false } && !voice.IsStopping)
                voice.Stop();
            // What has passed since the last frame was before its time, and may be long.
            voice.Step(Output, isNew ? 0 : seconds, m_isSilenced);
            hasEnded |= voice.IsOver;
        }

        if (hasEnded)
            RemoveEnded();
    }

    protected internal override void OnApplicationPause(bool paused)
    {
        m_isSilenced = paused;
        foreach (var voice in m_voices)
            voice.Step(Output, 0, paused);
        Output?.Rest(paused);
        m_lastTime = Time;
    }

    /// <summary>The window takes the sound card with it: nobody may be at work there by then.</summary>
    protected internal override void OnApplicationQuit() => Output?.Dispose();

    protected internal override void OnDestroyed()
    {
        foreach (var voice in m_voices)
            voice.End();
        m_voices.Clear();
        Output?.Dispose();
        var holder = World.Slot<Holder>();
        if (holder.System == this)
            holder.System = null;
    }

    /// <summary>
    /// Has the sounds of a group made, once the first of them is heard: others will follow, while those of most events never do. Long loops
    /// may begin when they are ready.
    /// </summary>
    private void Prepare(SceneObject group)
    {
        if (Output == null || !m_preparedGroups.Add(group))
            return;
        foreach (var place in group.Children)
        {
            if (place.Get<AudioComponent>() is { Clip: { Recipe: { IsStereo: false } or { IsLoop: false } } clip })
                Output.Prepare(clip);
        }
    }

    private void Begin(SoundVoice started)
    {
        started.HasStarted = true;
        started.StartFrame = World.Time.FrameCount;
        int sounding = 0;
        SoundVoice? oldest = null;
        foreach (var voice in m_voices)
        {
            if (voice == started || !voice.HasStarted || voice.IsStopping || !voice.Component.SharesLimit(started.Component))
                continue;
            started.IsDoubled |= voice.StartFrame == started.StartFrame && voice.Component == started.Component
                && started.Component.IsAlike(voice.Semitones, started.Semitones);
            oldest ??= voice;
            sounding++;
        }

        started.IsDoubled |= Time - started.Component.LastHeard < started.Component.Apart;
        if (!started.IsDoubled)
            started.Component.LastHeard = Time;
        started.Decibels -= started.Component.Softer * Math.Min(sounding, started.Component.Limit - 1);
        if (sounding >= started.Component.Limit && !started.IsDoubled)
            oldest?.Stop();
    }

    private void RemoveEnded()
    {
        for (int i = m_voices.Count - 1; i >= 0; i--)
        {
            var voice = m_voices[i];
            if (!voice.IsOver)
                continue;
            m_voices.RemoveAt(i);
            if (!voice.IsStopping && voice.Finished is { } finished)
                World.Guard(nameof(SoundSystem), () => finished(voice.Name));
        }
    }

    private void ForEach(string name, SceneObject? source, Action<SoundVoice> act)
    {
        foreach (var voice in m_voices)
        {
            if (Matches(voice, name, source))
                act(voice);
        }
    }

    private void ForLatest(string name, SceneObject? source, Action<SoundVoice> act)
    {
        if (Latest(name, source) is { } voice)
            act(voice);
    }

    private SoundVoice? Latest(string name, SceneObject? source)
    {
        for (int i = m_voices.Count - 1; i >= 0; i--)
        {
            if (Matches(m_voices[i], name, source))
                return m_voices[i];
        }

        return null;
    }

    private static bool Matches(SoundVoice voice, string name, SceneObject? source) =>
        voice.Name == name && voice.Source == source && !voice.IsStopping && !voice.IsOver;

    private SceneObject GroupOf(string path, Dictionary<string, SceneObject> groups)
    {
        if (groups.TryGetValue(path, out var group))
            return group;
        int slash = path.LastIndexOf('/');
        var parent = slash < 0 ? Object : GroupOf(path[..slash], groups);
        return groups[path] = new SceneObject(path[(slash + 1)..], parent);
    }

    private static SceneObject? FindByHierarchy(SceneObject at, string name, string wanted)
    {
        if (name == wanted)
            return at;
        foreach (var child in at.Children)
        {
            string childName = name + "_" + child.Name;
            if (wanted.StartsWith(childName, StringComparison.Ordinal) && FindByHierarchy(child, childName, wanted) is { } found)
                return found;
        }

        return null;
    }

    private sealed class Holder
    {
        public SoundSystem? System;
    }
}
