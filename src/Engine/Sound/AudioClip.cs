using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>One sound's samples, made in the background from its recipe when they are needed first.</summary>
public sealed class AudioClip(SoundRecipe recipe)
{
    private const int PieceLength = 1 << 14;

    private float m_seconds = -1;

    public string Name => Recipe.Name;
    public SoundRecipe Recipe { get; } = recipe;
    public float Seconds => m_seconds < 0 ? m_seconds = Recipe.Seconds : m_seconds;
    public bool IsLoaded => Surface != null;

    /// <summary>What the sound device keeps of it.</summary>
    internal volatile object? Surface;

    public byte[] Render()
    {
        var all = new MemoryStream();
        Render(all.Write);
        return all.ToArray();
    }

    /// <summary>
    /// Samples of 16 bits, for both ears in turn when there are two; at a rate of <see cref="SampleRate"/>. They come piece by piece.
    /// </summary>
    public void Render(Action<ReadOnlySpan<byte>> take)
    {
        using var synth = new Synth();
        var ears = synth.Play(Recipe);
        Loudness.Even(ears, Recipe);
        short[] values = new short[PieceLength * ears.Length];
        for (int start = 0, length = ears[0].All.Length; start < length; start += PieceLength)
        {
            int count = Math.Min(PieceLength, length - start);
            for (int ear = 0; ear < ears.Length; ear++)
            {
                var samples = ears[ear].All.Slice(start, count);
                for (int i = 0; i < count; i++)
                    values[i * ears.Length + ear] = (short)MathF.Round(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
            }

            take(MemoryMarshal.AsBytes(values.AsSpan(0, count * ears.Length)));
        }
    }

    public static int SampleRate => Synth.Rate;
}
