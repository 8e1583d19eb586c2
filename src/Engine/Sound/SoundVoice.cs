namespace Plumora.Engine;

/// <summary>One sounding event. It keeps its own time, so that it ends alike with and without a sound device.</summary>
internal sealed class SoundVoice(AudioComponent component, AudioClip clip, SceneObject? source, Action<string>? finished, double from = 0)
{
    private const float LongestWait = 0.12f;

    private ISoundVoice? m_heard;
    private float m_gain = -1;
    private float m_shownSemitones;
    private float m_shownPan;
    private float m_fade = 1;
    private float m_waited;
    private bool m_isHeardPaused;

    public AudioComponent Component { get; } = component;
    public AudioClip Clip { get; } = clip;
    public SceneObject? Source { get; } = source;
    public Action<string>? Finished { get; } = finished;
    public string Name => Component.Name;

    public float Semitones { get; set; }
    public float Pan { get; set; }
    public float Decibels { get; set; }
    public bool IsPaused { get; set; }
    public bool IsStopping { get; private set; }
    public bool HasStarted { get; set; }

    /// <summary>In which frame it began.</summary>
    public int StartFrame { get; set; }

    /// <summary>Runs its time unheard: the same note already started in this frame.</summary>
    public bool IsDoubled { get; set; }

    public bool IsOver { get; private set; }

    /// <summary>Seconds into the clip.</summary>
    public double Position { get; private set; } = from;

    /// <summary>Dies away instead of breaking off.</summary>
    public void Stop()
    {
        IsStopping = true;
        if (!HasStarted || IsPaused)
            End();
    }

    public void End()
    {
        IsOver = true;
        m_heard?.Stop();
        m_heard = null;
    }

    public void Step(ISoundOutput? output, float seconds, bool isSilenced)
    {
        if (IsOver)
            return;
        bool isPaused = IsPaused || isSilenced;
        if (m_heard != null && isPaused != m_isHeardPaused)
        {
            m_isHeardPaused = isPaused;
            if (isPaused)
                m_heard.Pause();
            else
                m_heard.Resume();
        }

        if (isPaused)
            return;
        if (IsStopping && (m_fade -= seconds / Math.Max(0.001f, Component.Release)) <= 0)
        {
            End();
            return;
        }

        if (!IsDoubled && output != null && !Hear(output, seconds))
            return;
        Position += seconds * Math.Pow(2, Semitones / 12);
        if (!Clip.Recipe.IsLoop && Position >= Clip.Seconds)
            End();
    }

    /// <summary>False while the samples are still being made.</summary>
    private bool Hear(ISoundOutput output, float seconds)
    {
        float decibels = Decibels + (Component.Mixer?.LevelOf(Component.Volume, Clip.Recipe.IsLoop) ?? 0);
        float gain = Engine.Decibels.ToGain(decibels) * Math.Max(0, m_fade);
        if (m_heard == null)
        {
            // A short sound that comes late would be wrong; a loop may begin when it is ready.
            if (!Clip.Recipe.IsLoop && m_waited > LongestWait)
                return true;
            m_heard = output.Start(Clip, Clip.Recipe.IsLoop, gain, Semitones, Pan, Position);
            m_waited += seconds;
            if (m_heard == null)
                return false;
        }
        else if (gain != m_gain || Semitones != m_shownSemitones || Pan != m_shownPan)
        {
            m_heard.Set(gain, Semitones, Pan);
        }

        (m_gain, m_shownSemitones, m_shownPan) = (gain, Semitones, Pan);
        return true;
    }
}
