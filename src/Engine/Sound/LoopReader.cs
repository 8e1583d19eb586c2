using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>
/// Reads a long loop from any place on, round and round. What comes first rises from silence, since a loop that is entered in its midst
/// would click; where it begins again it goes on as loud as it was.
/// </summary>
public sealed class LoopReader
{
    private const int Ears = 2;
    private const int Frame = Ears * sizeof(short);

    private readonly LongSound m_sound;
    private readonly byte[] m_piece;
    private readonly int m_rise;
    private int m_at;
    private int m_risen;

    /// <param name="pieceSeconds">How much is read at once, at most.</param>
    /// <param name="from">Seconds into the loop.</param>
    /// <param name="rise">Seconds until it is as loud as it was made.</param>
    public LoopReader(LongSound sound, float pieceSeconds, double from, float rise)
    {
        m_sound = sound;
        m_piece = new byte[Math.Min((int)(pieceSeconds * AudioClip.SampleRate) * Frame, sound.Length)];
        m_at = (int)(from * AudioClip.SampleRate % (sound.Length / Frame)) * Frame;
        m_rise = (int)(rise * AudioClip.SampleRate);
    }

    /// <summary>The same array each time.</summary>
    public byte[] ReadNext()
    {
        int untilEnd = Math.Min(m_piece.Length, m_sound.Length - m_at);
        m_sound.Read(m_at, m_piece.AsSpan(0, untilEnd));
        m_sound.Read(0, m_piece.AsSpan(untilEnd));
        m_at = (m_at + m_piece.Length) % m_sound.Length;
        var samples = MemoryMarshal.Cast<byte, short>(m_piece.AsSpan());
        for (int i = 0; i < samples.Length && m_risen < m_rise; m_risen++)
        {
            for (int ear = 0; ear < Ears; ear++, i++)
                samples[i] = (short)(samples[i] * (long)m_risen / m_rise);
        }

        return m_piece;
    }
}
