using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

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

    // What the lines will give back, line beside line, at the moment at which it returns.
    private const int Moments = 2048;

    private readonly float[] m_returning = new float[Moments * Lines];
    private readonly Vector256<float> m_keep =
        Vector256.Create([.. s_lengths.Select(length => MathF.Pow(10, -3f * length / (seconds * Synth.Rate)))]);

    private Vector256<float> m_dull;
    private int m_now;
    private readonly Blur m_near = new(113);
    private readonly Blur m_far = new(337);

    public void AddTo(SampleRow[] ears, bool isLoop)
    {
        // The end of a loop still echoes in its beginning: let the room hear the end first.
        if (isLoop)
            Run(ears, Math.Max(0, ears[0].All.Length - (int)(seconds * Synth.Rate * 1.3f)), isHeard: false);
        Run(ears, 0, isHeard: true);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Run(SampleRow[] ears, int from, bool isHeard)
    {
        // Echoes with turned signs are as loud together, and don't add up to a ring.
        var toLeft = Vector256.Create(1f, 0, -1, 0, 1, 0, -1, 0) * loudness * 0.7f;
        var toRight = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, -1) * loudness * 0.7f;
        Span<float> left = ears[0].All, right = ears[^1].All;
        bool isStereo = ears.Length > 1;
        for (int i = from; i < left.Length; i++)
        {
            m_dull += Dullness * (Vector256.Create(m_returning.AsSpan(m_now * Lines)) - m_dull);
            var heard = m_dull * m_keep;
            float into = m_far.Pass(m_near.Pass(isStereo ? 0.5f * (left[i] + right[i]) : left[i]));
            Send(heard + Vector256.Create(into - 2f / Lines * Vector256.Sum(heard)));
            m_now = (m_now + 1) % Moments;
            if (!isHeard)
                continue;
            left[i] += Vector256.Dot(heard, toLeft);
            if (isStereo)
                right[i] += Vector256.Dot(heard, toRight);
        }
    }

    private void Send(Vector256<float> sent)
    {
        for (int line = 0; line < Lines; line++)
            m_returning[(m_now + s_lengths[line]) % Moments * Lines + line] = sent[line];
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
