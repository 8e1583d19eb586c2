namespace Plumora.Engine;

/// <summary>
/// A wooden room around a dry sound: a blur, so that no single echo is heard, then eight echoes that feed each other and lose
/// their brightness.
/// </summary>
internal sealed class Room(float seconds, float loudness)
{
    private const int Lines = 8;
    private const float Dullness = 0.5f;

    private static readonly int[] s_lengths = [661, 797, 947, 1091, 1187, 1327, 1453, 1559];

    private readonly float[][] m_lines = s_lengths.Select(length => new float[length]).ToArray();
    private readonly float[] m_keep = s_lengths.Select(length => MathF.Pow(10, -3f * length / (seconds * Synth.Rate))).ToArray();
    private readonly float[] m_dull = new float[Lines];
    private readonly int[] m_at = new int[Lines];
    private readonly Blur m_near = new(113);
    private readonly Blur m_far = new(337);

    public void AddTo(float[][] ears, bool isLoop)
    {
        // The end of a loop still echoes in its beginning: let the room hear the end first.
        if (isLoop)
            Run(ears, Math.Max(0, ears[0].Length - (int)(seconds * Synth.Rate * 1.3f)), isHeard: false);
        Run(ears, 0, isHeard: true);
    }

    private void Run(float[][] ears, int from, bool isHeard)
    {
        Span<float> heard = stackalloc float[Lines];
        bool isStereo = ears.Length > 1;
        for (int i = from; i < ears[0].Length; i++)
        {
            float sum = 0;
            for (int line = 0; line < Lines; line++)
            {
                m_dull[line] += Dullness * (m_lines[line][m_at[line]] - m_dull[line]);
                heard[line] = m_dull[line] * m_keep[line];
                sum += heard[line];
            }

            float into = m_far.Pass(m_near.Pass(isStereo ? 0.5f * (ears[0][i] + ears[1][i]) : ears[0][i]));
            for (int line = 0; line < Lines; line++)
            {
                m_lines[line][m_at[line]] = into + heard[line] - 2f / Lines * sum;
                m_at[line] = m_at[line] + 1 == s_lengths[line] ? 0 : m_at[line] + 1;
            }

            if (!isHeard)
                continue;
            // Echoes with turned signs are as loud together, and don't add up to a ring.
            ears[0][i] += loudness * 0.7f * (heard[0] - heard[2] + heard[4] - heard[6]);
            if (isStereo)
                ears[1][i] += loudness * 0.7f * (heard[1] - heard[3] + heard[5] - heard[7]);
        }
    }

    /// <summary>Spreads every instant over a few milliseconds and colours nothing.</summary>
    private sealed class Blur(int length)
    {
        private const float Share = 0.6f;

        private readonly float[] m_line = new float[length];
        private int m_at;

        public float Pass(float sample)
        {
            float before = m_line[m_at];
            float stored = sample + Share * before;
            m_line[m_at] = stored;
            m_at = m_at + 1 == m_line.Length ? 0 : m_at + 1;
            return before - Share * stored;
        }
    }
}
