using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Finds a place for a hatchling that is home when the room opens.</summary>
public static class HatchlingUtils
{
    private const float WidthWithoutWalls = 5;

    /// <summary>The middle of a free cell of the floor around a point.</summary>
    public static Vector3 GetInitialPosition(Vector3 gridCenter, float agentRadius, HatchlingBT? placed = null)
    {
        float size = (agentRadius + 0.01f) * 2;
        int count = (int)(GetMaxGridSize(gridCenter.Z) / size);
        var origin = new Vector2(gridCenter.X, gridCenter.Z) - new Vector2(size * count / 2);
        var cells = new List<Vector3>();
        for (int x = 0; x < count; x++)
        {
            for (int y = 0; y < count; y++)
            {
                var (min, max) = GridCellRect(x, y, new Vector2(size));
                var middle = new Vector3(origin.X + (min.X + max.X) / 2, gridCenter.Y, origin.Y + (min.Y + max.Y) / 2);
                if (IsWalkable(middle) && !IsTaken(origin + min, origin + max, agentRadius, placed))
                    cells.Add(middle);
            }
        }

        if (cells.Count > 0)
            return cells.GetRandomElement();
        Log.Error("Can't find place for hatchling");
        return gridCenter;
    }

    /// <summary>Twice the way from the middle to the left wall.</summary>
    public static float GetMaxGridSize(float gridCenterZ)
    {
        var ray = new Ray(new Vector3(0, 0.1f, gridCenterZ), -Vector3.UnitX);
        var wall = World.Current.Bodies.Cast(ray, 1000, RoomLayers.MaskOf(RoomLayers.ColliderInvisible));
        return wall is { } hit ? hit.Distance * 2 : WidthWithoutWalls;
    }

    /// <summary>A cell, seen from the grid's own corner.</summary>
    public static (Vector2 Min, Vector2 Max) GridCellRect(int cellX, int cellY, Vector2 cellSize)
    {
        var corner = new Vector2(cellX, cellY) * cellSize;
        return (corner, corner + cellSize);
    }

    private static bool IsWalkable(Vector3 place) =>
        WalkMap.Current.Nearest(place, 1) is { } floor && Vector2.Distance(new Vector2(floor.X, floor.Z), new Vector2(place.X, place.Z)) < 0.01f;

    private static bool IsTaken(Vector2 min, Vector2 max, float radius, HatchlingBT? placed)
    {
        foreach (var agent in SimManager.Instance?.Agents ?? [])
        {
            var place = agent.Transform.Position;
            if (agent != placed && agent.IsAlive && RectExt.OverlapsCircle(min, max, new Vector2(place.X, place.Z), radius))
                return true;
        }

        return false;
    }
}
