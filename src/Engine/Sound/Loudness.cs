namespace Plumora.Engine;

/// <summary>How loud samples seem to an ear, which hears bright sounds better than deep ones, and the levels sounds are set to.</summary>
public static class Loudness
{
    private const float EffectLevel = -20.5f;
    private const float MusicLevel = -27.5f;
    private const float HighestPeak = 0.5f;
    private const float Window = 0.25f;
    private const int Steps = 8;

    /// <summary>Sets a recipe's samples to the level of its kind, never near clipping.</summary>
    public static void Even(float[][] ears, SoundRecipe recipe)
    {
        float wanted = (recipe.IsStereo ? MusicLevel : EffectLevel) + recipe.Level;
        float gain = Decibels.ToGain(Math.Max(Decibels.Silence + 1, wanted - Measure(ears, recipe.IsStereo)));
        float peak = 0;
        foreach (float[] ear in ears)
            peak = Math.Max(peak, Peak(ear));
        if (peak * gain > HighestPeak)
            gain = HighestPeak / peak;
        foreach (float[] ear in ears)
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
        int length = ears[0].Length, step = Math.Max(1, (int)(Window * Synth.Rate / Steps));
        double[] power = new double[(length + step - 1) / step];
        foreach (float[] ear in ears)
        {
            // The usual weighting of broadcasters: a shelf that lifts what is above 1.7 kHz, then less below 40 Hz.
            var (shelf, pass) = (Filter.HighShelf(1681.974, 0.7071752, 3.999843), Filter.HighPass(38.13547, 0.5003270));
            for (int i = 0; i < length; i++)
            {
                double weighted = pass.Step(shelf.Step(ear[i]));
                power[i / step] += weighted * weighted;
            }
        }

        if (ofWhole)
            return ToDecibels(power.Sum() / length);
        double loudest = 0, sum = 0;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i] - (i >= Steps ? power[i - Steps] : 0);
            loudest = Math.Max(loudest, sum);
        }

        return ToDecibels(loudest / (Steps * step));
    }

    private static float ToDecibels(double power) => -0.691f + Decibels.FromGain(Math.Sqrt(power));
}
