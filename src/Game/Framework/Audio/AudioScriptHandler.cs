using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Knows which event names a sound script has taken over.</summary>
public sealed class AudioScriptHandler : Component
{
    private static readonly Func<AudioScript>[] s_scripts = [static () => new ExampleAudio()];

    public Dictionary<string, Action<AudioEventArgs>> MappedActions { get; } = [];

    public AudioMixerWrapper? Mixer { get; private set; }

    public void Init()
    {
        Mixer = Object.Add<AudioMixerWrapper>();
        Mixer.Init(this);
        foreach (var make in s_scripts)
            Object.Add(make()).Init(this, Mixer);
    }
}

/// <summary>A component that answers to event names with more than playing them.</summary>
public abstract class AudioScript : Component
{
    private AudioScriptHandler m_audioScriptHandler = null!;
    private AudioMixerWrapper m_audioMixerWrapper = null!;

    protected Dictionary<string, Action<AudioEventArgs>> MappedActions => m_audioScriptHandler.MappedActions;
    protected AudioMixerWrapper Mixer => m_audioMixerWrapper;
    protected static SoundSystem? EventManager => SoundSystem.Instance;

    public void Init(AudioScriptHandler handler, AudioMixerWrapper mixer)
    {
        m_audioScriptHandler = handler;
        m_audioMixerWrapper = mixer;
        MapActions();
    }

    /// <summary>Adds the names that this script answers to.</summary>
    protected abstract void MapActions();

    /// <summary>Posting the name with another class of record is a fault of the caller.</summary>
    protected void Map<T>(string name, Action<T> action) where T : AudioEventArgs =>
        MappedActions[name] = args => action((T)args);
}
