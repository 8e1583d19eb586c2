/*
 * Evaluates a smooth curve through given points, as a Tween does in place of an Ease. Evaluate
 * holds the first and last values outside the points and joins neighbours by a cubic whose slopes
 * come from Slope. There must be at least one point, in order of rising time.
 */
namespace Plumora.Engine;

/// <summary>An authored curve over 0 to 1: points joined smoothly.</summary>
public sealed class Curve(params (float Time, float Value)[] points)
{
    public static readonly Curve Linear = new((0, 0), (1, 1));

    public float Evaluate(float time)
    {
        if (time <= points[0].Time)
            return points[0].Value;
        for (int i = 1; i < points.Length; i++)
        {
            if (time > points[i].Time)
                continue;
            float span = points[i].Time - points[i - 1].Time;
            float t = span <= 0 ? 1 : (time - points[i - 1].Time) / span;
            // Slopes are per unit of time, but t runs from 0 to 1 within the span, hence the
            // factor.
            float from = Slope(i - 1) * span, to = Slope(i) * span;
            float t2 = t * t, t3 = t2 * t;
            return (2 * t3 - 3 * t2 + 1) * points[i - 1].Value + (t3 - 2 * t2 + t) * from
                + (3 * t2 - 2 * t3) * points[i].Value + (t3 - t2) * to;
        }

        return points[^1].Value;
    }

    private float Slope(int i)
    {
        int before = Math.Max(0, i - 1), after = Math.Min(points.Length - 1, i + 1);
        float span = points[after].Time - points[before].Time;
        return span <= 0 ? 0 : (points[after].Value - points[before].Value) / span;
    }
}
