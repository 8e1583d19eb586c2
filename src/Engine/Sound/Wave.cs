/*
 * Adds a fading sine to samples by multiplying a complex number once per sample and taking its
 * imaginary part. Turn sets the pitch and AddTo moves the arrow on, so the pitch may change
 * between two calls without a jump in the wave. AddTo counts in float within a run, but carries
 * the arrow from run to run in double. As a struct, a copy goes its own way.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Plumora.Engine;

/// <summary>A sine that fades: the height of an arrow that turns and shrinks, which costs no sine, and eight samples at once.</summary>
internal struct Wave(double phase, double loudness, double fade)
{
    private const int Lanes = 8;

    // Quick numbers are exact enough for as long as this.
    private const int LongestRun = 512;

    private Complex m_arrow = Complex.FromPolarCoordinates(loudness, phase);
    /// <summary>
    /// Until Turn is called the arrow only shrinks.
    /// </summary>
    private Complex m_turn = fade;

    /// <summary>How far it turns from one sample to the next.</summary>
    public void Turn(double angle)
    {
        var (sin, cos) = Math.SinCos(angle);
        m_turn = new Complex(cos * fade, sin * fade);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void AddTo(Span<float> samples)
    {
        Complex two = m_turn * m_turn, three = two * m_turn, four = two * two, eight = four * four;
        var cos = Vector256.Create(1, m_turn.Real, two.Real, three.Real);
        var sin = Vector256.Create(0, m_turn.Imaginary, two.Imaginary, three.Imaginary);
        while (samples.Length >= Lanes)
        {
            // Of 1003 samples the first run takes 64 groups of eight, the second 61, and the last
            // 3 go one by one.
            int steps = Math.Min(samples.Length, LongestRun) / Lanes;
            // The first rotation gives samples 0 to 3, the second turns them on by four for 4 to
            // 7.
            var (x, y) = Rotate(Vector256.Create(m_arrow.Real), Vector256.Create(m_arrow.Imaginary), cos, sin);
            var (laterX, laterY) = Rotate(x, y, Vector256.Create(four.Real), Vector256.Create(four.Imaginary));
            Vector256<float> across = Vector256.Narrow(x, laterX), up = Vector256.Narrow(y, laterY);
            Vector256<float> cosOfEight = Vector256.Create((float)eight.Real), sinOfEight = Vector256.Create((float)eight.Imaginary);
            for (int i = 0; i < steps; i++)
            {
                var part = samples.Slice(i * Lanes, Lanes);
                (Vector256.Create<float>(part) + up).CopyTo(part);
                (across, up) = (across * cosOfEight - up * sinOfEight, up * cosOfEight + across * sinOfEight);
            }

            // Jumps over the whole run from the exact arrow, so rounding in the quick numbers ends
            // with it.
            m_arrow *= Power(eight, steps);
            samples = samples[(steps * Lanes)..];
        }

        foreach (ref float sample in samples)
        {
            sample += (float)m_arrow.Imaginary;
            m_arrow *= m_turn;
        }
    }

    private static (Vector256<double> X, Vector256<double> Y) Rotate(
        Vector256<double> x, Vector256<double> y, Vector256<double> cos, Vector256<double> sin) => (x * cos - y * sin, y * cos + x * sin);

    /// <summary>
    /// Squares its way up: for 5 it multiplies the first and the fourth power. Zero times gives
    /// one.
    /// </summary>
    private static Complex Power(Complex turn, int times)
    {
        var all = Complex.One;
        for (; times > 0; times >>= 1, turn *= turn)
        {
            if ((times & 1) != 0)
                all *= turn;
        }

        return all;
    }
}
