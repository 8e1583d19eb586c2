using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Where it goes, and what it looks at.</summary>
public sealed partial class HatchlingBT
{
    private const float ShortestStroll = 1;
    private const float TwelfthTurn = MathF.Tau / 12;

    /// <summary>Draws for a place at which nobody else stands.</summary>
    private const int Tries = 10;

    /// <summary>With the next one this far away, any place is good.</summary>
    private const float Elbowroom = 1.5f;

    public float m_runAroundRadius = 1.5f;

    private SceneObject? m_lastCreatedDeco;
    private SceneObject? m_runAroundTarget;
    private float m_runAroundAngle;

    /// <summary>The choice that "WalkToTargetSrc" speaks of. Others write their own points under "WalkToTarget".</summary>
    private (Vector3 Point, SceneObject? Target, float Radius) m_chosen;

    /// <summary>Chooses the point to walk to: around a target, or anywhere near without one.</summary>
    public void SelectWalkToTarget(SceneObject? target, float radiusMin, float radiusMax)
    {
        var board = m_tree!.Blackboard;
        if (target == null)
        {
            board.Set<Vector3?>("WalkToTargetSrc", null);
            board.Set("WalkToTarget", FindStroll(Transform.Position));
            return;
        }

        var center = target.Transform.Position;
        if (board.Get<Vector3?>("WalkToTargetSrc") is { } source && Vector3.Distance(source, center) < 0.1f
            && m_chosen == (board.Get<Vector3>("WalkToTarget"), target, radiusMax))
        {
            return;
        }

        board.Set<Vector3?>("WalkToTargetSrc", center);
        var angles = target.Get<Decoration>()?.m_interactionAngleRange;
        float most = -1;
        // Right at the target, it is up to the walk how near it comes.
        for (int i = radiusMax > 0 ? Tries : 1; i > 0 && most < Elbowroom; i--)
        {
            var point = center + DrawDirection(angles) * LookRandom.Range(radiusMin, radiusMax);
            if (FindRoom(point) is var room && room > most)
                (most, m_chosen) = (room, (point, target, radiusMax));
        }

        board.Set("WalkToTarget", m_chosen.Point);
    }

    /// <summary>Looks at a target. True when that needs another animation than before.</summary>
    public bool SelectLookAtAnimation(SceneObject? target)
    {
        if (target == null)
            return false;
        var camera = Camera.Main;
        var way = camera.WorldToScreen(target.Transform.Position) - camera.WorldToScreen(Transform.Position);
        float length = new Vector2(way.X, way.Y).Length();
        float angle = length < 1e-15f ? 0 : MathF.Acos(Math.Clamp(-way.Y / length, -1, 1)) * 180 / MathF.PI;
        string anim = m_animLookAt[SectorOf(angle)];
        var board = m_tree!.Blackboard;
        board.Set("LookAt", target.Transform.Position);
        bool isOther = board.Get<string?>("LookAtAnim") != anim;
        if (isOther)
            board.Set<string?>("LookAtAnim", anim);
        return isOther;
    }

    /// <summary>Somebody else, or some decoration.</summary>
    public void SelectRunAroundTarget() => m_runAroundTarget = LookRandom.NextFloat() < 0.5f
        ? SimManager.Instance?.GetRandomAgent(Object)
        : SimManager.Instance?.GetRandomDecoration();

    /// <summary>With each call a twelfth of a turn further.</summary>
    public void SetRunAroundCenter(Vector3 center)
    {
        var (sin, cos) = MathF.SinCos(m_runAroundAngle);
        m_tree!.Blackboard.Set("WalkToTarget", center + new Vector3(cos, 0, sin) * m_runAroundRadius);
        m_runAroundAngle = (m_runAroundAngle + TwelfthTurn) % MathF.Tau;
    }

    /// <summary>Of five directions on the screen, from straight down (0 degrees) to straight up.</summary>
    internal static int SectorOf(float degrees) => (int)(Math.Min(MathF.Abs(degrees) + 22.5f, 180) / 45);

    /// <summary>Where nobody can stand, it comes as near as it can on its own side. Right beside the floor, the side doesn't matter.</summary>
    public Vector3 FindStandingPlace(Vector3 wanted)
    {
        var map = WalkMap.Current;
        if (map.Nearest(wanted, 5) is not { } nearest)
            return wanted;
        if (Vector3.DistanceSquared(nearest, wanted with { Y = nearest.Y }) < BesideFloor * BesideFloor)
            return nearest;
        const float Step = 0.25f;
        var way = (Transform.Position - wanted) with { Y = 0 };
        float length = way.Length();
        for (float far = Step; far < length; far += Step)
        {
            var point = wanted + way * (far / length);
            if (map.Nearest(point, 1) is { } place && IsSamePlace(place, point))
                return place;
        }

        return nearest;
    }

    private Vector3 FindStroll(Vector3 from)
    {
        var found = from;
        float most = -1;
        for (int i = Tries; i > 0 && most < Elbowroom; i--)
        {
            var place = from + DrawInCircle() * LookRandom.Range(2f, 5f);
            place = WalkMap.Current.Nearest(place, 5) ?? place;
            float room = IsPointInRangeOnFloor(place, ShortestStroll) ? 0 : FindRoom(place);
            if (room > most)
                (most, found) = (room, place);
        }

        return found;
    }

    /// <summary>
    /// How far the nearest of the others is; 0 where nobody can stand or be seen. Seen from the front, those behind each other are nearer.
    /// </summary>
    private float FindRoom(Vector3 place)
    {
        if (WalkMap.Current.Nearest(place, 1) is not { } floor || !IsSamePlace(floor, place) || IslandMenus.Instance is { } menus && menus.FeatureButtons.Hides(place))
            return 0;
        float room = float.MaxValue;
        foreach (var other in SimManager.Instance?.Agents ?? [])
        {
            var way = ((other.m_navAgent.Landing ?? other.Transform.Position) - place) * new Vector3(1, 1, 0.6f);
            if (other != this && other.IsAlive)
                room = Math.Min(room, way.Length());
        }

        return room;
    }

    private static bool IsSamePlace(Vector3 one, Vector3 other) =>
        Vector2.DistanceSquared(new Vector2(one.X, one.Z), new Vector2(other.X, other.Z)) < 0.0025f;

    /// <summary>A direction on the floor, within the degrees from which a decoration can be approached.</summary>
    private static Vector3 DrawDirection(Vector2? angles)
    {
        if (angles is { } range && range.Y > range.X)
        {
            var (sin, cos) = MathF.SinCos(LookRandom.Range(range.X, range.Y) * MathF.PI / 180);
            return new Vector3(cos, 0, sin);
        }

        var drawn = DrawInCircle();
        return drawn.Length() < 1e-5f ? Vector3.Zero : Vector3.Normalize(drawn);
    }

    private static Vector3 DrawInCircle()
    {
        var (sin, cos) = MathF.SinCos(LookRandom.Range(0, MathF.Tau));
        return new Vector3(cos, 0, sin) * MathF.Sqrt(LookRandom.NextFloat());
    }
}
