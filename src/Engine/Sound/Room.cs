namespace Plumora.Engine;

/// <summary>A small wooden room around a dry sound: four echoes that feed each other and lose their brightness.</summary>
internal sealed class Room(float seconds, float loudness)
{
    private static readonly int[] s_lengths = [947, 1187, 1327, 1559];

    private readonly float[][] m_lines = s_lengths.Select(length => new float[length]).ToArray();
    private readonly float[] m_keep = s_lengths.Select(length => MathF.Pow(10, -3f * length / (seconds * Synth.Rate))).ToArray();
    private readonly float[] m_dull = new float[4];
    private readonly int[] m_at = new int[4];

    public void AddTo(float[][] ears, bool isLoop)
    {
        var dry = ears.Select(ear => ear.ToArray()).ToArray();
        // The end of a loop still echoes in its beginning: let the room hear the end first.
        if (isLoop)
            Run(dry, null, Math.Max(0, dry[0].Length - (int)(seconds * Synth.Rate * 1.3f)));
        Run(dry, ears, 0);
    }

    private void Run(float[][] dry, float[][]? ears, int from)
    {
        Span<float> heard = stackalloc float[4];
        for (int i = from; i < dry[0].Length; i++)
        {
            float sum = 0;
            for (int line = 0; line < 4; line++)
            {
                m_dull[line] += 0.55f * (m_lines[line][m_at[line]] - m_dull[line]);
                heard[line] = m_dull[line] * m_keep[line];
                sum += heard[line];
            }

            float into = dry.Length == 1 ? dry[0][i] : 0.5f * (dry[0][i] + dry[1][i]);
            for (int line = 0; line < 4; line++)
            {
                m_lines[line][m_at[line]] = into + heard[line] - 0.5f * sum;
                m_at[line] = m_at[line] + 1 == s_lengths[line] ? 0 : m_at[line] + 1;
            }

            if (ears == null)
                continue;
            ears[0][i] += loudness * (heard[0] + heard[2]);
            if (ears.Length > 1)
                ears[1][i] += loudness * (heard[1] + heard[3]);
        }
    }
}
