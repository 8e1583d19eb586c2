using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Walks its object over the floor to a destination, around obstacles and other walkers. The way is found at once, and a new
/// destination in each frame is cheap.
/// </summary>
public sealed class Walker : Component
{
    /// <summary>How far beside the floor an object may stand and still walk.</summary>
    private const float Reach = 2;

    /// <summary>A long frame is walked in strides of this many seconds.</summary>
    private const float LongestStride = 0.05f;

    /// <summary>Two can stand this near to each other, as a share of the room that they are given.</summary>
    private const float Closeness = 0.9f;

    private readonly List<Vector2> m_way = [];
    private readonly List<Vector2> m_detour = [];
    private WalkFloor? m_floor;
    private Vector2 m_place;
    private Vector3 m_shownPlace;
    private Vector2 m_velocity;
    private Vector2 m_desired;
    private Vector3? m_destination;

    /// <summary>World units a second.</summary>
    public float Speed { get; set; } = 2;

    /// <summary>World units a second, gained in each second.</summary>
    public float Acceleration { get; set; } = 8;

    /// <summary>It stops when the way that is left is shorter than this.</summary>
    public float ArrivalDistance { get; set; } = 0.1f;

    /// <summary>How much room others leave it.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>Where it is about to come down: others keep out of there already.</summary>
    public Vector3? Landing { get; set; }

    /// <summary>Off while something else moves the object: then it stands wherever that is.</summary>
    public bool MovesObject
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_velocity = m_desired = Vector2.Zero;
            m_floor = null;
        }
    } = true;

    /// <summary>How it would like to walk now.</summary>
    public Vector3 DesiredVelocity => new(m_desired.X, 0, m_desired.Y);

    public Vector3 Velocity
    {
        get => new(m_velocity.X, 0, m_velocity.Y);
        set => m_velocity = new Vector2(value.X, value.Z);
    }

    /// <summary>Along the way to the destination, or to the walkable point nearest to it.</summary>
    public float RemainingDistance
    {
        get
        {
            float length = 0;
            var at = m_place;
            foreach (var corner in m_way)
            {
                length += Vector2.Distance(at, corner);
                at = corner;
            }

            return length;
        }
    }

    /// <summary>False when it stands on no floor, or nothing walkable is anywhere near there.</summary>
    public bool SetDestination(Vector3 destination)
    {
        if (!IsRunning || !TakePlace())
            return false;
        if (destination == m_destination && m_way.Count > 0)
            return true;
        m_destination = destination;
        return FindWay();
    }

    /// <summary>Stays where it is until there is a new destination.</summary>
    public void Stop()
    {
        m_destination = null;
        m_way.Clear();
        m_velocity = m_desired = Vector2.Zero;
    }

    /// <summary>Puts it on the floor near a point, at rest. False, and nothing changes, when there is none.</summary>
    public bool Warp(Vector3 to)
    {
        if (WalkMap.Current.Nearest(to, Reach, out var floor) is not { } place)
            return false;
        Stop();
        if (MovesObject)
            Place(floor!, new Vector2(place.X, place.Z));
        return true;
    }

    protected internal override void OnEnabled() => World.Slot<WalkMap>().Walkers.Add(this);

    protected internal override void OnDisabled()
    {
        World.Slot<WalkMap>().Walkers.Remove(this);
        Stop();
    }

    protected internal override void Tick()
    {
        if (m_destination == null || !MovesObject || !TakePlace() || !KeepWay())
            return;
        for (float left = World.Time.Delta; left > 0; left -= LongestStride)
            Stride(Math.Min(left, LongestStride));
        Place(m_floor!, m_place);
    }

    /// <summary>Whoever places the object places the walker.</summary>
    private bool TakePlace()
    {
        var map = WalkMap.Current;
        bool isKnown = m_floor != null && Transform.Position == m_shownPlace && map.Has(m_floor);
        if (isKnown)
            return true;
        if (map.Nearest(Transform.Position, Reach, out m_floor) is not { } place)
            return false;
        m_place = new Vector2(place.X, place.Z);
        m_way.Clear();
        return true;
    }

    private bool FindWay()
    {
        var goal = m_floor!.Nearest(new Vector2(m_destination!.Value.X, m_destination.Value.Z));
        if (m_way.Count == 0 || !m_floor.IsStraight(m_way.Count > 1 ? m_way[^2] : m_place, goal))
            return m_floor.FindWay(m_place, goal, m_way);
        // A goal that moves a little leaves the way as it is, but for its end.
        m_way[^1] = goal;
        return true;
    }

    /// <summary>Pushed aside, it goes back to its way: a new one could lead round the other side, and so forth and back.</summary>
    private bool KeepWay()
    {
        if (m_way.Count == 0)
            return FindWay();
        if (!m_floor!.IsStraight(m_place, m_way[0]))
        {
            if (!m_floor.FindWay(m_place, m_way[0], m_detour))
                return false;
            m_way.RemoveAt(0);
            m_way.InsertRange(0, m_detour);
        }

        while (m_way.Count > 1 && m_floor.IsStraight(m_place, m_way[1]))
            m_way.RemoveAt(0);
        return true;
    }

    private void Stride(float seconds)
    {
        float rest = RemainingDistance;
        // Well within the distance, so that whoever measures it finds it smaller and not just as long.
        if (rest <= ArrivalDistance * 0.9f || rest < 1e-3f)
        {
            m_desired = m_velocity = Vector2.Zero;
            return;
        }

        // Right on a corner it has no direction to go in.
        while (m_way.Count > 1 && Vector2.DistanceSquared(m_way[0], m_place) < 1e-8f)
            m_way.RemoveAt(0);
        var ahead = Vector2.Normalize(m_way[0] - m_place);
        float speed = Math.Min(Speed, MathF.Sqrt(2 * Acceleration * rest));
        m_desired = Around(ahead, rest) * speed;
        var change = m_desired - m_velocity;
        float most = Acceleration * seconds;
        m_velocity += change.Length() > most ? Vector2.Normalize(change) * most : change;
        // What leads past the way fades at once: else it would circle round a near goal.
        var along = ahead * Vector2.Dot(m_velocity, ahead);
        m_velocity = Vector2.Lerp(m_velocity, along, Math.Min(4 * seconds, 1));
        var step = m_velocity * seconds;
        if (Vector2.Distance(m_place, m_way[0]) > step.Length())
        {
            // Between a wall and somebody else there is no way through.
            var next = m_floor!.Nearest(KeepApart(m_place + step));
            if (Vector2.DistanceSquared(KeepApart(next), next) < 1e-6f)
                m_place = next;
            return;
        }

        if (KeepApart(m_way[0]) != m_way[0])
            return;
        m_place = m_way[0];
        if (m_way.Count > 1)
            m_way.RemoveAt(0);
    }

    /// <summary>Turns aside for those who stand or come in the way, the less the nearer the goal is.</summary>
    private Vector2 Around(Vector2 ahead, float rest)
    {
        var way = ahead;
        foreach (var other in World.Slot<WalkMap>().Walkers)
        {
            if (other == this)
                continue;
            var position = other.Landing ?? other.Transform.Position;
            var between = new Vector2(position.X, position.Z) - m_place;
            float room = Radius + other.Radius;
            float distance = between.Length();
            if (distance > room * 2 || Vector2.Dot(between, ahead) <= 0 || MathF.Abs(position.Y - m_floor!.Height) > 1)
                continue;
            var aside = new Vector2(ahead.Y, -ahead.X);
            float side = Vector2.Dot(between, aside);
            float nearness = Math.Clamp(2 - distance / room, 0, 1) * Math.Clamp(1 - MathF.Abs(side) / room, 0, 1);
            // Two who meet head on both keep to their right.
            way += aside * ((side > 0.01f ? -2 : 2) * nearness * Math.Clamp(rest / room - 0.5f, 0, 1));
        }

        return Vector2.Normalize(way);
    }

    /// <summary>Nobody walks into others; who stands in somebody already can only come out.</summary>
    private Vector2 KeepApart(Vector2 place)
    {
        foreach (var other in World.Slot<WalkMap>().Walkers)
        {
            if (other == this)
                continue;
            var position = other.Landing ?? other.Transform.Position;
            var center = new Vector2(position.X, position.Z);
            float room = Math.Min((Radius + other.Radius) * Closeness, Vector2.Distance(m_place, center));
            float distance = Vector2.Distance(place, center);
            if (distance < room && distance > 1e-4f && MathF.Abs(position.Y - m_floor!.Height) < 1)
                place = center + (place - center) * (room / distance);
        }

        return place;
    }

    private void Place(WalkFloor floor, Vector2 place)
    {
        m_floor = floor;
        m_place = place;
        Transform.Position = new Vector3(place.X, floor.Height, place.Y);
        m_shownPlace = Transform.Position;
    }
}
