using System.Numerics;
using Clipper2Lib;

namespace Plumora.Engine;

/// <summary>
/// A flat floor, cut into triangles that know their neighbours. Ways bend only at corners that stick out into the floor, so
/// the shortest ones between those are measured beforehand. Points are x and z of the world.
/// </summary>
internal sealed class WalkFloor
{
    private const int None = -1;

    /// <summary>Ways run along the very edge: this near to it, a point still is on the floor.</summary>
    private const float Slack = 1e-3f;

    private const float Near = 0.5f;

    private readonly Vector2[] m_points;

    /// <summary>Three points for each triangle, counter-clockwise.</summary>
    private readonly int[] m_triangles;

    /// <summary>Beyond the side from a point to the next; none at an edge of the floor.</summary>
    private readonly int[] m_neighbours;

    private readonly Vector2[] m_corners;

    /// <summary>From each corner to each other one: how far it is, and the corner to go to first.</summary>
    private readonly float[,] m_length;
    private readonly int[,] m_next;

    private readonly List<int> m_fromStart = [];
    private readonly List<int> m_fromGoal = [];

    public WalkFloor(float height, Paths64 edges, Paths64 triangles)
    {
        Height = height;
        var numbers = new Dictionary<Point64, int>();
        var points = new List<Vector2>();
        m_triangles = new int[triangles.Count * 3];
        for (int i = 0; i < triangles.Count; i++)
        {
            var path = Clipper.IsPositive(triangles[i]) ? triangles[i] : Clipper.ReversePath(triangles[i]);
            for (int j = 0; j < 3; j++)
            {
                if (!numbers.TryGetValue(path[j], out int number))
                {
                    numbers[path[j]] = number = points.Count;
                    points.Add(ToVector(path[j]));
                }

                m_triangles[i * 3 + j] = number;
            }
        }

        m_points = [.. points];
        m_neighbours = FindNeighbours(m_triangles);
        m_corners = [.. edges.SelectMany(FindCorners)];
        m_length = new float[m_corners.Length, m_corners.Length];
        m_next = new int[m_corners.Length, m_corners.Length];
        MeasureWays();
    }

    public float Height { get; }

    /// <summary>The point itself when it lies on the floor, else the nearest one that does.</summary>
    public Vector2 Nearest(Vector2 point) => Nearest(point, out _);

    /// <summary>The corners to walk to, one after the other, the last being the goal. False when no way leads there.</summary>
    public bool FindWay(Vector2 start, Vector2 goal, List<Vector2> way)
    {
        way.Clear();
        start = Nearest(start, out int first);
        goal = Nearest(goal, out int last);
        if (IsStraight(start, first, goal, last))
        {
            way.Add(goal);
            return true;
        }

        FindVisible(start, first, m_fromStart);
        FindVisible(goal, last, m_fromGoal);
        float best = float.MaxValue;
        int from = None, to = None;
        foreach (int one in m_fromStart)
        {
            float begin = Vector2.Distance(start, m_corners[one]);
            foreach (int other in m_fromGoal)
            {
                float length = begin + m_length[one, other] + Vector2.Distance(m_corners[other], goal);
                if (length < best)
                    (best, from, to) = (length, one, other);
            }
        }

        if (from == None)
        {
            // Along an edge, rounding can hide what is right before one's feet.
            bool isNear = Vector2.DistanceSquared(start, goal) < Near * Near;
            if (isNear)
                way.Add(goal);
            return isNear;
        }

        for (int at = from; at != to; at = m_next[at, to])
            way.Add(m_corners[at]);
        way.Add(m_corners[to]);
        way.Add(goal);
        return true;
    }

    /// <summary>Whether one sees the other without looking beyond the floor.</summary>
    public bool IsStraight(Vector2 start, Vector2 goal)
    {
        start = Nearest(start, out int first);
        goal = Nearest(goal, out int last);
        return IsStraight(start, first, goal, last);
    }

    private Vector2 Nearest(Vector2 point, out int triangle)
    {
        var nearest = point;
        float best = float.MaxValue;
        triangle = 0;
        for (int i = 0; i < m_triangles.Length; i += 3)
        {
            if (Holds(i / 3, point))
            {
                triangle = i / 3;
                return point;
            }

            for (int side = i; side < i + 3; side++)
            {
                if (m_neighbours[side] != None)
                    continue;
                var (from, to) = Side(side);
                var on = OnSegment(point, from, to);
                float distance = Vector2.DistanceSquared(point, on);
                if (distance >= best)
                    continue;
                best = distance;
                nearest = on;
                triangle = i / 3;
            }
        }

        return nearest;
    }

    private void FindVisible(Vector2 point, int triangle, List<int> corners)
    {
        corners.Clear();
        for (int i = 0; i < m_corners.Length; i++)
        {
            // Where one stands already is no place to go to.
            if (Vector2.DistanceSquared(point, m_corners[i]) > Slack * Slack && IsStraight(point, triangle, m_corners[i], None))
                corners.Add(i);
        }
    }

    /// <summary>From a corner, the way may begin in any of the triangles that meet there: it is looked for from both ends.</summary>
    private bool IsStraight(Vector2 start, int first, Vector2 goal, int last)
    {
        if (Leads(start, first, goal))
            return true;
        if (last == None)
            Nearest(goal, out last);
        return Leads(goal, last, start);
    }

    /// <summary>Goes from triangle to triangle along the line, out through the side that it crosses.</summary>
    private bool Leads(Vector2 start, int at, Vector2 goal)
    {
        var way = goal - start;
        float slack = Slack * way.Length();
        int cameFrom = None;
        for (int turns = m_neighbours.Length; turns > 0; turns--)
        {
            if (Holds(at, goal))
                return true;
            int next = None;
            for (int side = at * 3; side < at * 3 + 3; side++)
            {
                var (from, to) = Side(side);
                if (m_neighbours[side] == None || m_neighbours[side] == cameFrom
                    || Cross(way, from - start) > slack || Cross(way, to - start) < -slack || Cross(to - from, goal - from) > 0)
                {
                    continue;
                }

                next = m_neighbours[side];
                break;
            }

            if (next == None)
                return false;
            cameFrom = at;
            at = next;
        }

        return false;
    }

    private void MeasureWays()
    {
        int count = m_corners.Length;
        for (int i = 0; i < count; i++)
        {
            Nearest(m_corners[i], out int triangle);
            for (int j = 0; j < count; j++)
            {
                bool isSeen = j < i ? m_next[j, i] == i : IsStraight(m_corners[i], triangle, m_corners[j], None);
                m_length[i, j] = isSeen ? Vector2.Distance(m_corners[i], m_corners[j]) : float.PositiveInfinity;
                m_next[i, j] = isSeen ? j : None;
            }
        }

        for (int over = 0; over < count; over++)
        {
            for (int i = 0; i < count; i++)
            {
                float begin = m_length[i, over];
                if (float.IsInfinity(begin))
                    continue;
                for (int j = 0; j < count; j++)
                {
                    if (begin + m_length[over, j] >= m_length[i, j])
                        continue;
                    m_length[i, j] = begin + m_length[over, j];
                    m_next[i, j] = m_next[i, over];
                }
            }
        }
    }

    private bool Holds(int triangle, Vector2 point)
    {
        for (int side = triangle * 3; side < triangle * 3 + 3; side++)
        {
            var (from, to) = Side(side);
            if (Cross(to - from, point - from) < -1e-4f)
                return false;
        }

        return true;
    }

    private (Vector2 From, Vector2 To) Side(int side) =>
        (m_points[m_triangles[side]], m_points[m_triangles[side % 3 == 2 ? side - 2 : side + 1]]);

    /// <summary>The floor lies to the left of its edges, so those that turn right stick out into it.</summary>
    private static IEnumerable<Vector2> FindCorners(Path64 edge)
    {
        for (int i = 0; i < edge.Count; i++)
        {
            var at = ToVector(edge[i]);
            var before = ToVector(edge[(i + edge.Count - 1) % edge.Count]);
            var after = ToVector(edge[(i + 1) % edge.Count]);
            if (Cross(at - before, after - at) < 0)
                yield return at;
        }
    }

    private static int[] FindNeighbours(int[] triangles)
    {
        int[] neighbours = new int[triangles.Length];
        Array.Fill(neighbours, None);
        var sides = new Dictionary<(int, int), int>();
        for (int side = 0; side < triangles.Length; side++)
        {
            int from = triangles[side], to = triangles[side % 3 == 2 ? side - 2 : side + 1];
            if (sides.TryGetValue((to, from), out int other))
            {
                neighbours[side] = other / 3;
                neighbours[other] = side / 3;
            }

            sides[(from, to)] = side;
        }

        return neighbours;
    }

    private static Vector2 OnSegment(Vector2 point, Vector2 from, Vector2 to)
    {
        var way = to - from;
        float length = way.LengthSquared();
        return length < 1e-12f ? from : from + way * Math.Clamp(Vector2.Dot(point - from, way) / length, 0, 1);
    }

    private static Vector2 ToVector(Point64 point) => new((float)(point.X / WalkMap.Grain), (float)(point.Y / WalkMap.Grain));

    private static float Cross(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;
}
