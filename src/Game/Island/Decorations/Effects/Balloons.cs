/*
 * Builds a sandbag with three balloons and keeps them in place by changing their speed, with no
 * joint between them. Build fits out the object, OnFirstRun ties one balloon for each entry of
 * s_balloons, and FixedTick pulls each towards its place. A popped balloon leaves an empty slot
 * until a delayed Tie fills it.
 */
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Tied to a weight, they sway above it and come back after a nudge. When one has popped, another takes its place.</summary>
public sealed class Balloons : Component
{
    public const string Kind = "balloons";

    private const float Radius = 0.38f;
    private const float Scale = 0.8f;
    private const float WeightHeight = 0.6f;
    private const float SecondsToNext = 12;

    /// <summary>What a unit beside its place adds to its speed with each step of the bodies.</summary>
    private const float Pull = 0.05f;

    private static readonly (string Dye, Vector3 Place)[] s_balloons =
    [
        ("F07F5A", new(-0.5f, 2, 0.02f)), ("FFC95E", new(0.48f, 2.1f, 0.01f)), ("52B5B5", new(0, 2.7f, 0.03f)),
    ];

    /// <summary>
    /// Same index as s_balloons; null while a replacement is awaited.
    /// </summary>
    private readonly Balloon?[] m_balloons = new Balloon?[s_balloons.Length];

    public static void Build(SceneObject made, RoomToy toy)
    {
        made.AddLookOf(new RoomThing { Art = "sandbag", Scale = 0.7f, Shadow = 1.1f });
        made.Add(new BoxCollider { Center = new Vector3(0, 0.3f, 0), Size = new Vector3(0.8f, 0.6f, 0.5f) });
        made.Add(new WalkObstacle { Size = new Vector2(0.7f), IsRound = true });
        // The object must already carry a Decoration when it gets here.
        var decoration = made.Get<Decoration>()!;
        decoration.m_allowDragging = false;
        decoration.animator = made.Add<Animator>().Load("decoration");
        made.Add<Balloons>();
    }

    protected override void OnFirstRun()
    {
        for (int i = 0; i < m_balloons.Length; i++)
            Tie(i);
    }

    protected override void FixedTick()
    {
        for (int i = 0; i < m_balloons.Length; i++)
        {
            if (m_balloons[i] is not { } balloon)
                continue;
            if (balloon.IsAlive && !balloon.Object.IsRemoving)
            {
                // Works like a spring: a balloon 0.2 to the right of its place gets 0.01 of speed
                // to the left with each step, and its drag calms the swing.
                balloon.Get<Body>()!.Velocity += (s_balloons[i].Place - balloon.Transform.LocalPosition) * Pull;
                continue;
            }

            // The delayed call needs its own copy, because the loop's i would have run on to the
            // end by then.
            int number = i;
            // Emptied at once, or the next step would order another replacement.
            m_balloons[i] = null;
            Object.Delay(SecondsToNext, () => Tie(number));
        }
    }

    /// <summary>Its string leads to the weight.</summary>
    private static float Lean(Vector3 place) => float.RadiansToDegrees(MathF.Atan2(-place.X, place.Y - WeightHeight));

    private void Tie(int number)
    {
        var (dye, place) = s_balloons[number];
        var made = new SceneObject("Balloon", Object) { Layer = RoomLayers.Decoration };
        made.Transform.LocalPosition = place;
        // Lean turns the place (-0.5, 2) into about 19.7 degrees, and the middle balloon's into 0.
        // Seconds and Phase differ by number, so the balloons don't rock in step.
        var look = made.AddThing(new RoomThing { Art = "balloon@" + dye, Scale = Scale, Turned = Lean(place), Rock = 3, Seconds = 3.1f + number, Phase = number / 3f });
        look.Transform.SetScale(0);
        look.ScaleTo(1, 0.8f).SetEase(Ease.OutBack);
        made.Add(new SphereCollider { Radius = Radius });
        // Without gravity the pull alone decides the height. Depth and turning are frozen, so the
        // balloon moves only sideways and up or down.
        made.Add(new Body { Mass = 0.05f, HasGravity = false, Drag = 0.8f, Frozen = BodyAxes.MoveZ | BodyAxes.TurnX | BodyAxes.TurnY | BodyAxes.TurnZ });
        m_balloons[number] = made.Add(new Balloon { m_popEffect = ParticleEffect.Template("deco_pop") });
    }
}
