namespace Plumora.Engine;

/// <summary>Where sounds are heard. Without one, events run their time in silence.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>False once it has turned out that there is no sound card.</summary>
    bool IsHeard => true;

    /// <summary>Makes a clip's samples in the background; urgent ones before all others.</summary>
    void Prepare(AudioClip clip, bool isUrgent = false);

    /// <summary>None while the clip isn't ready, or when nothing more can sound. Only loops may begin later than at their start.</summary>
    ISoundVoice? Start(AudioClip clip, bool isLoop, float gain, float semitones, float pan, double from = 0);

    /// <summary>While the game is minimised nothing sounds.</summary>
    void Rest(bool isResting) { }
}

public interface ISoundVoice
{
    /// <summary>Gain 0 to 1, pitch in semitones beside its own, pan from -1 (left) to 1.</summary>
    void Set(float gain, float semitones, float pan);

    void Pause();
    void Resume();
    void Stop();
}
