/*
 * Converts between decibels and linear gain, where 20 decibels are a factor of ten.
 */
namespace Plumora.Engine;

public static class Decibels
{
    public const float Silence = -80;

    public static float ToGain(float decibels) => decibels <= Silence ? 0 : MathF.Pow(10, decibels / 20);

    public static float FromGain(double gain) => gain <= 0 ? -120 : (float)(20 * Math.Log10(gain));
}
