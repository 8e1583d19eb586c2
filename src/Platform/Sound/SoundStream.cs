using Microsoft.Xna.Framework.Audio;

namespace Plumora.Platform;

/// <summary>A long loop, handed to the sound card piece by piece, so that it can begin anywhere and is kept only once.</summary>
internal sealed class SoundStream
{
    private const float PieceSeconds = 0.75f;
    private const int PiecesAhead = 3;

    private readonly LoopReader m_reader;

    public SoundStream(LongSound sound, double from, float rise)
    {
        m_reader = new LoopReader(sound, PieceSeconds, from, rise);
        var heard = new DynamicSoundEffectInstance(AudioClip.SampleRate, AudioChannels.Stereo);
        heard.BufferNeeded += (_, _) => Submit();
        Heard = heard;
        for (int i = 0; i < PiecesAhead; i++)
            Submit();
    }

    public DynamicSoundEffectInstance Heard { get; }

    private void Submit() => Heard.SubmitBuffer(m_reader.ReadNext());
}
