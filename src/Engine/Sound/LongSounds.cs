namespace Plumora.Engine;

/// <summary>
/// Music and ambience that has been made. The latest are kept, since a player goes to and fro between a few places; others are
/// made again when they are wanted.
/// </summary>
internal sealed class LongSounds
{
    private const int MostBytes = 48 << 20;

    private readonly List<AudioClip> m_clips = [];

    public void Add(AudioClip clip, byte[] samples)
    {
        lock (m_clips)
        {
            clip.Surface = samples;
            m_clips.Add(clip);
            for (int bytes = m_clips.Sum(SizeOf); bytes > MostBytes && m_clips.Count > 1; m_clips.RemoveAt(0))
            {
                bytes -= SizeOf(m_clips[0]);
                m_clips[0].Surface = null;
            }
        }
    }

    /// <summary>The samples of a clip that begins to sound, which makes it the latest.</summary>
    public byte[]? Take(AudioClip clip)
    {
        lock (m_clips)
        {
            if (clip.Surface is not byte[] samples)
                return null;
            m_clips.Remove(clip);
            m_clips.Add(clip);
            return samples;
        }
    }

    private static int SizeOf(AudioClip clip) => ((byte[])clip.Surface!).Length;
}
