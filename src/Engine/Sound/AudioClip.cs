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
        float[][] ears = Synth.Play(Recipe);
        Loudness.Even(ears, Recipe);
        byte[] bytes = new byte[ears[0].Length * ears.Length * 2];
        for (int i = 0, at = 0; i < ears[0].Length; i++)
        {
            foreach (float[] ear in ears)
            {
                short value = (short)MathF.Round(Math.Clamp(ear[i], -1, 1) * short.MaxValue);
                bytes[at++] = (byte)value;
                bytes[at++] = (byte)(value >> 8);
            }
        }

        return bytes;
    }

    public static int SampleRate => Synth.Rate;
}
