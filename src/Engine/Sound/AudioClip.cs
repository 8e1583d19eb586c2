using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>One sound's samples, made in the background from its recipe when they are needed first.</summary>
public sealed class AudioClip(SoundRecipe recipe)
{
    private float m_seconds = -1;

    public string Name => Recipe.Name;
    public SoundRecipe Recipe { get; } = recipe;
    public float Seconds => m_seconds < 0 ? m_seconds = Recipe.Seconds : m_seconds;
    public bool IsLoaded => Surface != null;

    /// <summary>What the sound device keeps of it.</summary>
    internal volatile object? Surface;

    /// <summary>Samples of 16 bits, for both ears in turn when there are two; at a rate of <see cref="SampleRate"/>.</summary>
    public byte[] Render()
    {
        using var synth = new Synth();
        var ears = synth.Play(Recipe);
        Loudness.Even(ears, Recipe);
        byte[] bytes = GC.AllocateUninitializedArray<byte>(ears[0].All.Length * ears.Length * 2);
        var values = MemoryMarshal.Cast<byte, short>(bytes.AsSpan());
        for (int ear = 0; ear < ears.Length; ear++)
        {
            var samples = ears[ear].All;
            for (int i = 0; i < samples.Length; i++)
                values[i * ears.Length + ear] = (short)MathF.Round(Math.Clamp(samples[i], -1, 1) * short.MaxValue);
        }

        return bytes;
    }

    public static int SampleRate => Synth.Rate;
}
