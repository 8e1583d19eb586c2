/*
 * Turns a share of time into a share of the way, which Tween uses to blend its start and end
 * values when no Curve is set. Evaluate picks the formula; the helpers mostly describe one half of
 * a movement, and the Out and InOut forms are made by mirroring it. Results may leave 0 to 1 for
 * back, elastic, spring and punch, and Punch ends at 0.
 */
namespace Plumora.Engine;

public enum Ease
{
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InSine, OutSine, InOutSine,
    InCirc, OutCirc, InOutCirc,
    InExpo, OutExpo, InOutExpo,
    InBack, OutBack, InOutBack,
    InBounce, OutBounce, InOutBounce,
    InElastic, OutElastic, InOutElastic,
    Spring,

    /// <summary>Swings out and comes back to the start value.</summary>
    Punch,
}

public static class Eases
{
    /// <summary>
    /// With this factor and overshoot 1, Back dips to about -0.1 before it rises.
    /// </summary>
    private const float BackOvershoot = 1.70158f;

    /// <summary>The share of the way at time t (0 to 1). Overshoot 1 is the usual amount of back, elastic and punch.</summary>
    public static float Evaluate(Ease ease, float t, float overshoot = 1) => ease switch
    {
        Ease.InQuad => t * t,
        Ease.OutQuad => 1 - (1 - t) * (1 - t),
        Ease.InOutQuad => InOut(t, static x => x * x),
        Ease.InCubic => t * t * t,
        Ease.OutCubic => 1 - Cube(1 - t),
        Ease.InOutCubic => InOut(t, Cube),
        Ease.InQuart => t * t * t * t,
        Ease.OutQuart => 1 - Quart(1 - t),
        Ease.InOutQuart => InOut(t, Quart),
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.InCirc => Circ(t),
        Ease.OutCirc => 1 - Circ(1 - t),
        Ease.InOutCirc => InOut(t, Circ),
        Ease.InExpo => Expo(t),
        Ease.OutExpo => 1 - Expo(1 - t),
        Ease.InOutExpo => InOut(t, Expo),
        Ease.InBack => Back(t, overshoot),
        Ease.OutBack => 1 - Back(1 - t, overshoot),
        Ease.InOutBack => t < 0.5f ? Back(2 * t, overshoot * 1.525f) / 2 : 1 - Back(2 - 2 * t, overshoot * 1.525f) / 2,
        Ease.InBounce => 1 - Bounce(1 - t),
        Ease.OutBounce => Bounce(t),
        Ease.InOutBounce => t < 0.5f ? (1 - Bounce(1 - 2 * t)) / 2 : (1 + Bounce(2 * t - 1)) / 2,
        Ease.InElastic => 1 - Elastic(1 - t, overshoot),
        Ease.OutElastic => Elastic(t, overshoot),
        Ease.InOutElastic => t < 0.5f ? (1 - Elastic(1 - 2 * t, overshoot)) / 2 : (1 + Elastic(2 * t - 1, overshoot)) / 2,
        Ease.Spring => SpringTo(t),
        Ease.Punch => MathF.Sin(t * MathF.PI * 6) * MathF.Pow(1 - t, 2) * overshoot,
        _ => t,
    };

    /// <summary>
    /// The second half is the first one turned about its middle. With a square, 0.75 gives 1 - 0.25
    /// / 2 = 0.875. A half that ends at 1 makes both sides meet at 0.5.
    /// </summary>
    private static float InOut(float t, Func<float, float> half) => t < 0.5f ? half(2 * t) / 2 : 1 - half(2 - 2 * t) / 2;

    private static float Cube(float t) => t * t * t;

    private static float Quart(float t) => t * t * t * t;

    private static float Circ(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - t * t));

    /// <summary>
    /// The power alone would give about 0.001 at 0, so the start is set to exactly 0.
    /// </summary>
    private static float Expo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));

    private static float Back(float t, float overshoot)
    {
        float s = BackOvershoot * overshoot;
        return t * t * ((s + 1) * t - s);
    }

    /// <summary>
    /// Four parabolas of equal steepness, each with its own middle and lowest value. At 0.5 the
    /// second applies: t becomes about -0.045 and the result 0.766. At 1 the last one gives 1.
    /// </summary>
    private static float Bounce(float t)
    {
        const float Height = 7.5625f;
        const float Width = 2.75f;
        float shift = t < 1 / Width ? 0 : t < 2 / Width ? 1.5f : t < 2.5f / Width ? 2.25f : 2.625f;
        float floor = t < 1 / Width ? 0 : t < 2 / Width ? 0.75f : t < 2.5f / Width ? 0.9375f : 0.984375f;
        t -= shift / Width;
        return Height * t * t + floor;
    }

    /// <summary>
    /// The ends are fixed because the formula misses them: with overshoot 2 it would begin at -1,
    /// and at 1 a small swing would remain.
    /// </summary>
    private static float Elastic(float t, float overshoot) => t switch
    {
        <= 0 => 0,
        >= 1 => 1,
        _ => 1 + overshoot * MathF.Pow(2, -10 * t) * MathF.Sin((t - 0.075f) * 2 * MathF.PI / 0.3f),
    };

    /// <summary>
    /// Needs t of at most 1, since a negative base under the power 2.2 gives NaN. The swing dies
    /// out at 1, where the result is 1.
    /// </summary>
    private static float SpringTo(float t)
    {
        float swing = MathF.Sin(t * MathF.PI * (0.2f + 2.5f * t * t * t)) * MathF.Pow(1 - t, 2.2f) + t;
        return swing * (1 + 1.2f * (1 - t));
    }
}
