using Microsoft.Xna.Framework.Audio;

namespace Plumora.Engine;

/// <summary>A long loop, handed to the sound card piece by piece, so that it can begin anywhere and is kept only once.</summary>
internal sealed class SoundStream
{
    private const float PieceSeconds = 0.75f;
    private const int PiecesAhead = 3;

    private readonly byte[] m_samples;
    private readonly byte[] m_piece;
    private int m_at;

    public SoundStream(byte[] samples, double from)
    {
        const int Frame = 4;
        m_samples = samples;
        m_piece = new byte[Math.Min((int)(PieceSeconds * AudioClip.SampleRate) * Frame, samples.Length)];
        m_at = (int)(from * AudioClip.SampleRate % (samples.Length / Frame)) * Frame;
        var heard = new DynamicSoundEffectInstance(AudioClip.SampleRate, AudioChannels.Stereo);
        heard.BufferNeeded += (_, _) => Submit();
        Heard = heard;
        for (int i = 0; i < PiecesAhead; i++)
            Submit();
    }

    public DynamicSoundEffectInstance Heard { get; }

    private void Submit()
    {
        int untilEnd = Math.Min(m_piece.Length, m_samples.Length - m_at);
        Buffer.BlockCopy(m_samples, m_at, m_piece, 0, untilEnd);
        Buffer.BlockCopy(m_samples, 0, m_piece, untilEnd, m_piece.Length - untilEnd);
        m_at = (m_at + m_piece.Length) % m_samples.Length;
        Heard.SubmitBuffer(m_piece);
    }
}
