using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Island;

namespace Plumora.Game.Quests;

/// <summary>What a quest's scene stands in: a camera that looks down on it, and the surroundings of its theme.</summary>
public static class QuestScenery
{
    /// <summary>Degrees. Whatever stands is turned to the camera by as much.</summary>
    public const float LookDown = 32;

    private const float FieldOfView = 21;

    /// <summary>What stands behind this is so far away that it goes along with the camera.</summary>
    private const float Horizon = 5;

    private const float FarShare = 0.86f;

    private const float FreeBeside = 1.25f, FreeInFront = 1.9f, FreeBehind = 0.8f;

    /// <param name="focus">A point of the floor that stands in the middle of the screen.</param>
    /// <param name="height">World units from the lower to the upper edge there.</param>
    public static Camera AddCamera(string name, Vector3 focus, float height, SceneObject? parent = null)
    {
        float distance = height / 2 / MathF.Tan(float.DegreesToRadians(FieldOfView / 2));
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(LookDown));
        var eye = new SceneObject(name, parent);
        eye.Transform.LocalPosition = focus + new Vector3(0, sine, -cosine) * distance;
        eye.Transform.LocalAngles = new Vector3(LookDown, 0, 0);
        return eye.Add(new Camera { IsPerspective = true, FieldOfView = FieldOfView });
    }

    /// <summary>The scene's own camera. In a window that is narrower than usual it shows as much from side to side.</summary>
    public static Camera AddMainCamera(Vector3 focus, float height)
    {
        var camera = AddCamera("Main Camera", focus, height);
        camera.Object.Tag = "MainCamera";
        camera.Object.Add(new IslandCameraController { m_adjustFov = true, m_wideFov = FieldOfView, m_narrowFov = FieldOfView });
        return camera;
    }

    /// <summary>The surroundings of a quest of this kind in the present campaign. Answers what stands in them.</summary>
    public static SceneObject AddBackground(QuestType kind)
    {
        var root = new SceneObject("Surroundings");
        var game = GameManager.Instance!;
        if (game.GetQuestRoomByQuestType(kind)?.GetTheme(game.CurrentThemeType) is not { } theme)
            return root;
        var plan = RoomPlan.Read(theme.m_mapDecoName);
        var far = new SceneObject("Far", root);
        far.Add(new FollowsCamera { Share = FarShare });
        var near = new SceneObject("Near", root);
        for (int i = 0; i < plan.Backdrop.Length; i++)
        {
            var thing = plan.Backdrop[i];
            (RoomScenery.PlaceOf(thing).Z >= Horizon ? far : near).AddThing(thing).Add(new DrawLayer { Layer = "Ground", Order = i });
        }

        var pieces = new SceneObject("Pieces", root);
        foreach (var thing in plan.Pieces)
            pieces.AddThing(thing);
        return pieces;
    }

    /// <summary>Nothing stands on the places where the quest is played, or so close in front of one that it hides it.</summary>
    public static void ClearAround(SceneObject pieces, Vector3 place)
    {
        foreach (var piece in pieces.Children.ToArray())
        {
            var way = piece.Transform.Position - place;
            if (MathF.Abs(way.X) < FreeBeside && way.Z is > -FreeInFront and < FreeBehind)
                piece.Remove();
        }
    }
}
