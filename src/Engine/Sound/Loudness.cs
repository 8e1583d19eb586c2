using System.Runtime.CompilerServices;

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
    internal static void Even(SampleRow[] ears, SoundRecipe recipe)
    {
        Span<float> left = ears[0].All, right = ears.Length > 1 ? ears[1].All : default;
        float wanted = (recipe.IsStereo ? MusicLevel : EffectLevel) + recipe.Level;
        float gain = Decibels.ToGain(Math.Max(Decibels.Silence + 1, wanted - Measure(left, right, recipe.IsStereo)));
        float peak = Math.Max(Peak(left), Peak(right));
        if (peak * gain > HighestPeak)
            gain = HighestPeak / peak;
        foreach (ref float sample in left)
            sample *= gain;
        foreach (ref float sample in right)
            sample *= gain;
    }

    public static float Peak(ReadOnlySpan<float> samples)
    {
        float peak = 0;
        foreach (float sample in samples)
            peak = Math.Max(peak, MathF.Abs(sample));
        return peak;
    }

    /// <summary>
    /// Decibels below a full tone: of the whole, or of the loudest quarter of a second. What comes from one place only has no samples
    /// for the right ear.
    /// </summary>
    public static float Measure(ReadOnlySpan<float> left, ReadOnlySpan<float> right, bool ofWhole)
    {
        int length = left.Length, step = Math.Max(1, (int)(Window * Synth.Rate / Steps));
        double[] power = new double[(length + step - 1) / step];
        AddPower(left, power, step);
        AddPower(right, power, step);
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

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddPower(ReadOnlySpan<float> ear, double[] power, int step)
    {
        // The usual weighting of broadcasters: a shelf that lifts what is above 1.7 kHz, then less below 40 Hz.
        var (shelf, pass) = (Filter.HighShelf(1681.974, 0.7071752, 3.999843), Filter.HighPass(38.13547, 0.5003270));
        for (int part = 0; part < power.Length && ear.Length > 0; part++)
        {
            double sum = 0;
            int count = Math.Min(step, ear.Length);
            foreach (float sample in ear[..count])
            {
                double weighted = pass.Step(shelf.Step(sample));
                sum += weighted * weighted;
            }

            power[part] += sum;
            ear = ear[count..];
        }
    }

    private static float ToDecibels(double power) => -0.691f + Decibels.FromGain(Math.Sqrt(power));
}
