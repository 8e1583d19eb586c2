/*
 * Feeds a loop to a DynamicSoundEffectInstance in pieces. The constructor queues the first ones;
 * after that BufferNeeded calls Submit, which moves m_at on and wraps it at the end.
 */
using Microsoft.Xna.Framework.Audio;

namespace Plumora.Engine;

/// <summary>A long loop, handed to the sound card piece by piece, so that it can begin anywhere and is kept only once.</summary>
internal sealed class SoundStream
{
    private const float PieceSeconds = 0.75f;
    private const int PiecesAhead = 3;

    private readonly LongSound m_sound;
    private readonly byte[] m_piece;
    private int m_at;

    public SoundStream(LongSound sound, double from)
    {
        const int Frame = 4;
        m_sound = sound;
        m_piece = new byte[Math.Min((int)(PieceSeconds * AudioClip.SampleRate) * Frame, sound.Length)];
        // Cuts to a whole frame and wraps: 23 s into a 10 s loop begins at 3 s.
        m_at = (int)(from * AudioClip.SampleRate % (sound.Length / Frame)) * Frame;
        var heard = new DynamicSoundEffectInstance(AudioClip.SampleRate, AudioChannels.Stereo);
        heard.BufferNeeded += (_, _) => Submit();
        // Set before the first Submit, which uses it.
        Heard = heard;
        for (int i = 0; i < PiecesAhead; i++)
            Submit();
    }

    public DynamicSoundEffectInstance Heard { get; }

    private void Submit()
    {
        int untilEnd = Math.Min(m_piece.Length, m_sound.Length - m_at);
        m_sound.Read(m_at, m_piece.AsSpan(0, untilEnd));
        // Fills up from the loop's start: with 1000 bytes, a piece of 300 and m_at at 900, the
        // last 200 come from here.
        m_sound.Read(0, m_piece.AsSpan(untilEnd));
        m_at = (m_at + m_piece.Length) % m_sound.Length;
        Heard.SubmitBuffer(m_piece);
    }
}
