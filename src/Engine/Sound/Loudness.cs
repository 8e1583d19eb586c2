namespace Plumora.Engine;

/// <summary>How loud samples seem to an ear, which hears bright sounds better than deep ones, and the levels sounds are set to.</summary>
public static class Loudness
{
    private const float EffectLevel = -20.5f;
    private const float MusicLevel = -27.5f;
    private const float HighestPeak = 0.5f;
    private const float Window = 0.25f;

    /// <summary>Sets a recipe's samples to the level of its kind, never near clipping.</summary>
    public static void Even(float[][] ears, SoundRecipe recipe)
    {
        float wanted = (recipe.IsStereo ? MusicLevel : EffectLevel) + recipe.Level;
        float gain = Decibels.ToGain(Math.Max(Decibels.Silence + 1, wanted - Measure(ears, recipe.IsStereo)));
        float peak = 0;
        foreach (var ear in ears)
            peak = Math.Max(peak, Peak(ear));
        if (peak * gain > HighestPeak)
            gain = HighestPeak / peak;
        foreach (var ear in ears)
        {
            for (int i = 0; i < ear.Length; i++)
                ear[i] *= gain;
        }
    }

    public static float Peak(float[] samples)
    {
        float peak = 0;
        foreach (float sample in samples)
            peak = Math.Max(peak, MathF.Abs(sample));
        return peak;
    }

    /// <summary>Decibels below a full tone: of the whole, or of the loudest quarter of a second.</summary>
    public static float Measure(float[][] ears, bool ofWhole)
    {
        int length = ears[0].Length, window = ofWhole ? length : (int)(Window * Synth.Rate);
        var power = new double[length + 1];
        foreach (var ear in ears)
        {
            var weighted = Weigh(ear);
            double sum = 0;
            for (int i = 0; i < length; i++)
            {
                sum += weighted[i] * weighted[i];
                power[i + 1] += sum;
            }
        }

        double loudest = 0;
        for (int end = Math.Min(window, length); end <= length; end += window / 8 + 1)
            loudest = Math.Max(loudest, power[end] - power[Math.Max(0, end - window)]);
        return -0.691f + Decibels.FromGain(Math.Sqrt(loudest / window));
    }

    private static double[] Weigh(float[] samples)
    {
        // The usual weighting of broadcasters: a shelf that lifts what is above 1.7 kHz, then less below 40 Hz.
        var lifted = Filter(Array.ConvertAll(samples, sample => (double)sample), 1681.974, 0.7071752, 3.999843);
        return Filter(lifted, 38.13547, 0.5003270, null);
    }

    private static double[] Filter(double[] input, double frequency, double quality, double? shelf)
    {
        double k = Math.Tan(Math.PI * frequency / Synth.Rate), scale = 1 + k / quality + k * k;
        double b0 = 1, b1 = -2, b2 = 1;
        if (shelf is { } decibels)
        {
            double high = Math.Pow(10, decibels / 20), band = Math.Pow(high, 0.4996667741545416);
            b0 = (high + band * k / quality + k * k) / scale;
            b1 = 2 * (k * k - high) / scale;
            b2 = (high - band * k / quality + k * k) / scale;
        }

        double a1 = 2 * (k * k - 1) / scale, a2 = (1 - k / quality + k * k) / scale;
        var output = new double[input.Length];
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (int i = 0; i < input.Length; i++)
        {
            double y = b0 * input[i] + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
            (x2, x1, y2, y1) = (x1, input[i], y1, y);
            output[i] = y;
        }

        return output;
    }
}
