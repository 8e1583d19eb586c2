/*
 * Runs a second-order recursive filter over a signal, one sample at a time. A factory turns a
 * frequency into coefficients through Bend, and Step then weighs the newest input with the last
 * two inputs and outputs, which the struct itself holds. Since Step changes that state, each
 * signal needs its own Filter in a writable variable, and its samples must come in order.
 */
namespace Plumora.Engine;

/// <summary>Lets through what lies above or below a frequency, or lifts it.</summary>
internal struct Filter
{
    private const double Even = 0.7071;

    private readonly double m_b0, m_b1, m_b2, m_a1, m_a2;
    private double m_x1, m_x2, m_y1, m_y2;

    /// <summary>
    /// The b values arrive already divided by the scale; only the a values are divided here.
    /// </summary>
    private Filter(double b0, double b1, double b2, double k, double quality)
    {
        double scale = 1 + k / quality + k * k;
        (m_b0, m_b1, m_b2) = (b0, b1, b2);
        m_a1 = 2 * (k * k - 1) / scale;
        m_a2 = (1 - k / quality + k * k) / scale;
    }

    public static Filter HighPass(double frequency, double quality = Even)
    {
        double k = Bend(frequency), share = 1 / (1 + k / quality + k * k);
        return new Filter(share, -2 * share, share, k, quality);
    }

    public static Filter LowPass(double frequency, double quality = Even)
    {
        double k = Bend(frequency), share = k * k / (1 + k / quality + k * k);
        return new Filter(share, 2 * share, share, k, quality);
    }

    public static Filter HighShelf(double frequency, double quality, double decibels)
    {
        double k = Bend(frequency), scale = 1 + k / quality + k * k;
        double high = Math.Pow(10, decibels / 20), band = Math.Pow(high, 0.4996667741545416);
        return new Filter(
            (high + band * k / quality + k * k) / scale, 2 * (k * k - high) / scale, (high - band * k / quality + k * k) / scale, k, quality);
    }

    public double Step(double x)
    {
        double y = m_b0 * x + m_b1 * m_x1 + m_b2 * m_x2 - m_a1 * m_y1 - m_a2 * m_y2;
        (m_x2, m_x1, m_y2, m_y1) = (m_x1, x, m_y1, y);
        return y;
    }

    /// <summary>
    /// Grows without bound towards half of Synth.Rate, so frequencies must stay below that.
    /// </summary>
    private static double Bend(double frequency) => Math.Tan(Math.PI * frequency / Synth.Rate);
}
