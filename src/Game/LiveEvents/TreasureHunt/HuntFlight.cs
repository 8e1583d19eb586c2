using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>How points and gifts leave the road: they pop up, beat twice, and fly to where they count.</summary>
internal static class HuntFlight
{
    private const float Start = 0.5f;
    private const float SecondsForUnit = 0.2f;
    private const float Arc = 0.5f;

    private static readonly (float Scale, float Seconds, float Delay)[] s_beats = [(1.3f, 0.33f, 0), (2, 0.15f, 0), (1.3f, 0.2f, 0), (2, 0.25f, 0.2f)];

    /// <param name="look">What fades in: the flying thing or a part of it.</param>
    public static void PopAndFly(SceneObject flying, SceneObject look, SceneObject target, float flyTime, string burst, Action arrived)
    {
        PopUp(flying, look);
        Beat(0);

        void Beat(int number)
        {
            if (number < s_beats.Length)
            {
                var (scale, seconds, delay) = s_beats[number];
                flying.ScaleTo(scale, seconds).SetDelay(delay).OnComplete(() => Beat(number + 1));
                return;
            }

            flying.ScaleTo(Start, TweenToTarget(flying, target, flyTime, Arrive)).SetEase(Ease.InQuart);
        }

        void Arrive()
        {
            flying.SetActive(false);
            ParticleEffect.Spawn(burst, target.Transform.Position, target);
            arrived();
        }
    }

    public static void PopUp(SceneObject flying, SceneObject look)
    {
        flying.Transform.SetScale(Start);
        look.GetOrAdd<OpacityGroup>().Opacity = 0;
        look.FadeTo(1, 0.15f);
    }

    /// <summary>In a curve that leans towards the middle of the screen; answers how long it takes.</summary>
    public static float TweenToTarget(SceneObject flying, SceneObject target, float flyTime, Action arrived)
    {
        Vector3 from = flying.Transform.Position, to = target.Transform.Position with { Z = from.Z };
        float seconds = Vector3.Distance(from, to) * flyTime * SecondsForUnit;
        flying.World.Tweens.Value(flying, 0, 1, seconds, passed =>
        {
            float aside = MathF.Sin(MathF.PI * passed) * Arc;
            flying.Transform.Position = Vector3.Lerp(from, to, Eases.Evaluate(Ease.InCubic, passed)) + new Vector3(-from.X * aside, aside, 0);
        }).OnComplete(arrived);
        return seconds;
    }
}
