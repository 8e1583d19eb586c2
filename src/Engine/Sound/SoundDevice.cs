/*
 * Turns clips into samples on a background thread and starts voices from them. Prepare queues a
 * clip and signals the thread; Work takes the front clip and Make renders it into clip.Surface,
 * without which Start returns null. The lock on m_wanted guards both the queue and m_known, while
 * m_isOver stops both sides. What the thread has to log is posted to the world that was current
 * when the device was built.
 */
using Microsoft.Xna.Framework.Audio;
using Plumora.Board;

namespace Plumora.Engine;

/// <summary>
/// The machine's sound card. A thread of its own opens it and makes the samples, the most wanted first, so that no frame waits.
/// Without a card nothing is made and nothing is heard.
/// </summary>
public sealed class SoundDevice : ISoundOutput
{
    private const int MostVoices = 48;

    private readonly LinkedList<AudioClip> m_wanted = new();
    /// <summary>
    /// Clips stay here after they leave the queue, so none is rendered twice, not even one whose
    /// recipe failed.
    /// </summary>
    private readonly HashSet<AudioClip> m_known = [];
    private readonly SemaphoreSlim m_signal = new(0);
    private readonly World m_world = World.Current;
    private volatile bool m_isOver;
    /// <summary>
    /// Changed without a lock, so Start and a voice's Stop belong on one thread.
    /// </summary>
    private int m_voices;

    public SoundDevice() =>
        new Thread(Work) { IsBackground = true, Name = "Sounds", Priority = ThreadPriority.BelowNormal }.Start();

    public void Prepare(AudioClip clip, bool isUrgent = false)
    {
        if (clip.IsLoaded || m_isOver)
            return;
        lock (m_wanted)
        {
            if (m_known.Add(clip))
            {
                Enqueue(clip, isUrgent);
                m_signal.Release();
            }
            else if (isUrgent && m_wanted.Remove(clip))
            {
                // Moves a waiting clip to the front without a new signal, because its first one
                // still counts. Once the thread has taken the clip, Remove finds nothing and the
                // request ends there.
                Enqueue(clip, isUrgent);
            }
        }
    }

    public ISoundVoice? Start(AudioClip clip, bool isLoop, float gain, float semitones, float pan)
    {
        if (clip.Surface is not SoundEffect samples || m_isOver || m_voices >= MostVoices)
            return null;
        try
        {
            var voice = new Voice(this, samples.CreateInstance());
            voice.Begin(isLoop, gain, semitones, pan);
            // Counted only after Begin, so a voice that fails to start takes no slot.
            m_voices++;
            return voice;
        }
        catch (Exception fault)
        {
            Log.Warning($"SoundDevice :: {clip.Name} can't be played: {fault.Message}");
            return null;
        }
    }

    public void Dispose()
    {
        m_isOver = true;
        // Wakes a thread that waits on an empty queue, so that it sees m_isOver and ends.
        m_signal.Release();
    }

    private void Enqueue(AudioClip clip, bool isUrgent)
    {
        if (isUrgent)
            m_wanted.AddFirst(clip);
        else
            m_wanted.AddLast(clip);
    }

    private void Work()
    {
        try
        {
            SoundEffect.Initialize();
            while (!m_isOver)
            {
                m_signal.Wait();
                AudioClip clip;
                lock (m_wanted)
                {
                    if (m_wanted.First is not { } first)
                        continue;
                    clip = first.Value;
                    m_wanted.RemoveFirst();
                }

                if (!m_isOver)
                    Make(clip);
            }
        }
        catch (Exception fault)
        {
            m_isOver = true;
            m_world.Post(() => Log.Warning($"SoundDevice :: no sound card can be used, the game stays silent: {fault.Message}"));
        }
    }

    private void Make(AudioClip clip)
    {
        try
        {
            byte[] samples = clip.Render();
            clip.Surface = new SoundEffect(
                samples, AudioClip.SampleRate, clip.Recipe.IsStereo ? AudioChannels.Stereo : AudioChannels.Mono);
        }
        catch (FormatException fault)
        {
            // A malformed recipe costs just this clip; other exceptions reach Work, which gives up
            // on sound.
            m_world.Post(() => Log.Error($"SoundDevice :: {clip.Name} can't be made: {fault.Message}"));
        }
    }

    private sealed class Voice(SoundDevice device, SoundEffectInstance heard) : ISoundVoice
    {
        private bool m_isOver;

        public void Begin(bool isLoop, float gain, float semitones, float pan)
        {
            heard.IsLooped = isLoop;
            Set(gain, semitones, pan);
            heard.Play();
        }

        public void Set(float gain, float semitones, float pan)
        {
            heard.Volume = Math.Clamp(gain, 0, 1);
            // Pitch counts octaves: 7 semitones give about 0.58, and 18 are held at 1.
            heard.Pitch = Math.Clamp(semitones / 12, -1, 1);
            heard.Pan = Math.Clamp(pan, -1, 1);
        }

        public void Pause() => heard.Pause();

        public void Resume() => heard.Resume();

        public void Stop()
        {
            // The slot must be given back just once. A voice that has played out keeps its slot
            // until Stop is called.
            if (m_isOver)
                return;
            m_isOver = true;
            device.m_voices--;
            heard.Stop();
            heard.Dispose();
        }
    }
}
