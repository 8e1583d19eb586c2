using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Where the camera stands, what is solid, and the points that others look up by name.</summary>
public static partial class RoomScene
{
    /// <summary>A long lens from far away: nearly as flat as a picture, and yet one looks into it.</summary>
    private static readonly Vector3 s_eye = new(0, 18.8f, -47.3f);

    private const float LookDown = 23.5f;

    private const float WideView = 20.5f;

    /// <summary>Beyond it nothing of the room is left in view.</summary>
    private const float RoomWidth = 15;

    private const float WallHeight = 12;
    private const float WallThickness = 1;
    private const float FloorThickness = 2;

    private static void AddCamera()
    {
        var eye = new SceneObject("Main Camera") { Tag = "MainCamera" };
        eye.Transform.LocalPosition = s_eye;
        eye.Transform.LocalAngles = new Vector3(LookDown, 0, 0);
        eye.Add(new Camera { IsPerspective = true });
        eye.Add(new IslandCameraController { m_adjustFov = true, m_wideFov = WideView, m_moveOutEndOffset = new Vector3(RoomWidth, 0, 0) });
    }

    private static void AddFloor(SceneObject room, RoomPlan plan)
    {
        var corners = Array.ConvertAll(plan.Floor, static corner => new Vector2(corner[0], corner[1]));
        var ground = new SceneObject("Floor", room) { Layer = RoomLayers.Floor };
        if (corners.Length > 0)
            ground.Add(new WalkArea { Outline = corners });
        ground.Add(new BoxCollider { Size = new Vector3(100, FloorThickness, 100), Center = new Vector3(0, -FloorThickness / 2, 0) });
        for (int i = 0; i < corners.Length; i++)
            AddWall(room, corners[i], corners[(i + 1) % corners.Length]);
    }

    /// <summary>Balls stay in the room.</summary>
    private static void AddWall(SceneObject room, Vector2 from, Vector2 to)
    {
        var wall = new SceneObject("Wall", room) { Layer = RoomLayers.ColliderInvisible };
        var way = to - from;
        var middle = (from + to) / 2;
        wall.Transform.LocalPosition = new Vector3(middle.X, WallHeight / 2, middle.Y);
        wall.Transform.LocalAngles = new Vector3(0, -MathF.Atan2(way.Y, way.X) * 180 / MathF.PI, 0);
        wall.Add(new BoxCollider { Size = new Vector3(way.Length() + WallThickness, WallHeight, WallThickness) });
    }

    private static SceneObject AddPoint(this SceneObject parent, string name, Vector3 place)
    {
        var point = new SceneObject(name, parent);
        point.Transform.LocalPosition = place;
        return point;
    }
}
