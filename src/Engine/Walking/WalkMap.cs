using System.Numerics;
using Clipper2Lib;

namespace Plumora.Engine;

/// <summary>Where one can walk in a world. It is drawn anew when a floor or an obstacle appears, moves or goes.</summary>
public sealed class WalkMap
{
    /// <summary>Clipper counts in whole numbers.</summary>
    internal const double Grain = 1000;

    /// <summary>An obstacle stands on a floor that is no further below or above it.</summary>
    private const float StepHeight = 1;

    /// <summary>In real seconds: drawing takes a few milliseconds, too many for each frame in which an obstacle wobbles.</summary>
    private const double RestAfterDrawing = 0.25;

    private readonly List<WalkArea> m_areas = [];
    private readonly List<WalkObstacle> m_obstacles = [];
    private readonly List<WalkFloor> m_floors = [];
    private int m_changes, m_drawnChanges;
    private long m_drawnMoves;
    private double m_drawnAt;

    public static WalkMap Current => World.Current.Slot<WalkMap>();

    /// <summary>How far walkers keep from edges and obstacles.</summary>
    public float Margin
    {
        get;
        set
        {
            field = value;
            m_changes++;
        }
    } = 0.25f;

    internal List<Walker> Walkers { get; } = [];

    /// <summary>The walkable point nearest to this one, unless it is further away than that.</summary>
    public Vector3? Nearest(Vector3 point, float within) => Nearest(point, within, out _);

    internal Vector3? Nearest(Vector3 point, float within, out WalkFloor? floor)
    {
        Refresh();
        floor = null;
        Vector3? found = null;
        float best = within * within;
        foreach (var candidate in m_floors)
        {
            var flat = candidate.Nearest(new Vector2(point.X, point.Z));
            var on = new Vector3(flat.X, candidate.Height, flat.Y);
            float distance = Vector3.DistanceSquared(point, on);
            if (distance > best)
                continue;
            best = distance;
            found = on;
            floor = candidate;
        }

        return found;
    }

    /// <summary>False once the map was drawn anew: what was found on the old floor no longer holds.</summary>
    internal bool Has(WalkFloor floor)
    {
        Refresh();
        return m_floors.Contains(floor);
    }

    internal void Add(WalkArea area)
    {
        m_areas.Add(area);
        m_changes++;
    }

    internal void Remove(WalkArea area)
    {
        m_areas.Remove(area);
        m_changes++;
    }

    internal void Add(WalkObstacle obstacle)
    {
        m_obstacles.Add(obstacle);
        m_changes++;
    }

    internal void Remove(WalkObstacle obstacle)
    {
        m_obstacles.Remove(obstacle);
        m_changes++;
    }

    private void Refresh()
    {
        long moves = 0;
        foreach (var area in m_areas)
            moves += area.Transform.Version;
        foreach (var obstacle in m_obstacles)
            moves += obstacle.Transform.Version;
        double now = World.Current.Time.RealTimeExact;
        if (m_changes == m_drawnChanges && (moves == m_drawnMoves || now < m_drawnAt + RestAfterDrawing))
            return;
        (m_drawnChanges, m_drawnMoves, m_drawnAt) = (m_changes, moves, now);
        m_floors.Clear();
        foreach (var areas in m_areas.GroupBy(static area => MathF.Round(area.Transform.Position.Y * 100)))
            Draw(areas.First().Transform.Position.Y, areas);
    }

    private void Draw(float height, IEnumerable<WalkArea> areas)
    {
        var floor = new Paths64(areas.Select(static area => Path(area.Transform, area.Outline)));
        var holes = new Paths64(m_obstacles
            .Where(obstacle => MathF.Abs(obstacle.Transform.Position.Y - height) <= StepHeight)
            .Select(static obstacle => Path(obstacle.Transform, obstacle.Outline)));
        var free = Clipper.Difference(Clipper.Union(floor, FillRule.NonZero), Clipper.Union(holes, FillRule.NonZero), FillRule.NonZero);
        free = Clipper.InflatePaths(free, -Margin * Grain, JoinType.Miter, EndType.Polygon, 2, 0);
        free = Clipper.SimplifyPaths(free, 0.01 * Grain, true);
        if (free.Count > 0 && Clipper.Triangulate(free, out var triangles, true) == TriangulateResult.success)
            m_floors.Add(new WalkFloor(height, free, triangles));
    }

    /// <summary>All run the same way round, whatever their authors did and however the object is turned.</summary>
    private static Path64 Path(Transform transform, IEnumerable<Vector2> outline)
    {
        var path = new Path64();
        foreach (var corner in outline)
        {
            var point = transform.ToWorld(new Vector3(corner.X, 0, corner.Y));
            path.Add(new Point64(point.X * Grain, point.Z * Grain));
        }

        return Clipper.IsPositive(path) ? path : Clipper.ReversePath(path);
    }
}
