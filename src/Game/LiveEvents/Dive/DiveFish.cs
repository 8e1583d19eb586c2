/*
 * Moves one decorative fish across the shaft and then takes it away. MakeTemplate picks the
 * picture and the direction at random, and m_seconds drives the rest: Swim works out place and
 * tilt anew from the time that has passed, so nothing adds up from step to step. The fish object
 * stays where it was put, and only its body moves.
 */
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>Crosses the shaft once and pays nobody any attention. The deeper one goes, the stranger they are.</summary>
public sealed class DiveFish : Component
{
    private const int Kinds = 4;
    private const float Speed = 150;
    private const float Size = 200;
    /// <summary>
    /// Half a fish beyond the edge, so that it starts and ends wholly past it.
    /// </summary>
    private const float HalfWay = DiveCave.InnerEdge + Size / 2;

    private SceneObject m_body = null!;
    private bool m_isToTheLeft;
    private float m_seconds;

    /// <param name="depth">0 at the top of the way and 1 at its end.</param>
    public static Template MakeTemplate(float depth) => new("Fish", made =>
    {
        made.Sized(0, 0);
        // Depth 0.5 gives 2 or 3; the clamp lifts 0 to 1 at the top and holds 5 at 4 at the end.
        int kind = Math.Clamp((int)(depth * Kinds) + LookRandom.Next(2), 1, Kinds);
        var fish = made.Add(new DiveFish { m_isToTheLeft = LookRandom.Next(2) == 0 });
        fish.m_body = made.AddBox("Body").Sized(Size, Size);
        var picture = fish.m_body.AddPicture("Look", "dive/fish_" + kind).Fill();
        picture.PreserveAspect = true;
        picture.FlipX = fish.m_isToTheLeft;
    }, isRect: true);

    /// <summary>
    /// Puts the body at its starting edge; until the first Tick it would otherwise lie in the
    /// middle.
    /// </summary>
    protected override void OnFirstRun() => Swim();

    protected override void Tick()
    {
        m_seconds += World.Time.Delta;
        Swim();
    }

    private void Swim()
    {
        float way = m_seconds * Speed - HalfWay;
        m_body.Transform.LocalPosition = new Vector3(m_isToTheLeft ? -way : way, 26 * MathF.Sin(m_seconds * 1.7f), 0);
        // The cosine is the slope of the sine above, so the fish tilts most in the middle of its
        // bob and lies level at the crests.
        m_body.Transform.LocalAngle = 5 * MathF.Cos(m_seconds * 1.7f) * (m_isToTheLeft ? -1 : 1);
        if (way > HalfWay)
            Object.Remove();
    }
}
