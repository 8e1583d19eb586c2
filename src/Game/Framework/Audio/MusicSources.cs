using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Music for as long as its object is active.</summary>
public sealed class WrappedMusicSource : Component
{
    public string m_audioEvent = "";
    private bool m_quitting;

    protected override void OnEnabled()
    {
        GameSpecificAudioMixer.UpdateAudioLevels(0.5f);
        AudioWrapper.Instance.PlayMusic(m_audioEvent);
    }

    protected override void OnDisabled()
    {
        if (!m_quitting)
            AudioWrapper.Instance.StopMusic();
    }

    protected override void OnApplicationQuit() => m_quitting = true;
}

/// <summary>Music of a decoration's scene; it never takes the place of the shop's.</summary>
public sealed class DecoMusicSource : Component
{
    private const string m_musicThatIsNotToBeInterruptedByDecoScenes = "mus_shop";

    public string m_audioEvent = "";
    private bool m_quitting;

    protected override void OnFirstRun()
    {
        GameSpecificAudioMixer.UpdateAudioLevels(0.5f);
        if (!IsShopMusic)
            AudioWrapper.Instance.PlayMusic(m_audioEvent);
    }

    protected override void OnDisabled()
    {
        if (!m_quitting && !IsShopMusic)
            AudioWrapper.Instance.StopMusic();
    }

    protected override void OnApplicationQuit() => m_quitting = true;

    private static bool IsShopMusic =>
        AudioWrapper.Instance.GetCurrentMusicEventName() == m_musicThatIsNotToBeInterruptedByDecoScenes;
}

/// <summary>Ambience of its object, in place of the current one.</summary>
public sealed class WrappedAmbienceSource : Component
{
    public string m_ambience = "";

    protected override void OnEnabled()
    {
        AudioWrapper.Instance.StopAmbience();
        AudioWrapper.Instance.PostEvent(m_ambience, Object);
    }
}

/// <summary>Lets animations and interface events make a sound.</summary>
public sealed class TriggeredAudioSource : Component
{
    public void trigger(string eventName) => AudioWrapper.Instance.PostEvent(eventName, Object);
}
