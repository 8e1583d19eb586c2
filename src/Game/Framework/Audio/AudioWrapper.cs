using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>The single door between the game and its sounds; made on first use.</summary>
public sealed class AudioWrapper : Component
{
    public static AudioWrapper Instance => new SceneObject("OrphanedAudioWrapper").Add<AudioWrapper>();

    /// <summary>Plays a sound event, on an object or on none. Delays above a tenth of a second run in real time.</summary>
    public void PostEvent(string name, SceneObject? source = null, float delay = 0) { }

    public void PostEvent(string name, float delay) => PostEvent(name, null, delay);

    public void PostEventArgs<T>(string name, T args, float delay = 0) where T : AudioEventArgs { }

    public void StopEvent(string name, SceneObject? source) { }

    public bool isEventActive(string name, SceneObject? source) => false;

    public void PlayMusic(string name) { }

    public void PlayMusic(string name, float delay) { }

    public void StopMusic() { }

    public void PauseMusic() { }

    public void ResumeMusic() { }

    public void SetMusicSwitch(string switchName) { }

    public void PlayAmbience(string name) { }

    public void StopAmbience() { }

    public void SetMixerParameter(string parameter, float decibels, float seconds) { }

    public void SetCurrentMusicEventName(string name) { }

    public string GetCurrentMusicEventName() => "";
}
