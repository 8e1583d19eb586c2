using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>
/// Makes a decoration a toy: all its parts, where one touches and uses it, and what it does. A room's file can give it other colours
/// ("dyes") and another "animation" for whoever plays with it.
/// </summary>
public static class ToyMaker
{
    /// <summary>A room's ground is a pile of pictures.</summary>
    private const int AboveGround = 500;

    private static readonly Dictionary<string, Action<SceneObject, RoomToy>> s_kinds = new()
    {
        ["ball"] = SimBall.Build,
        ["bench"] = SimBox.BuildBench,
        ["trampoline"] = SimBox.BuildTrampoline,
        ["music"] = MusicPlayer.Build,
        ["piano"] = Piano.Build,
        ["pyramid"] = Pyramid.Build,
        ["tub"] = BucketCutscene.Build,
        ["drink"] = DrinkCutscene.Build,
        ["use"] = DecoUseHatchlingAnimation.Build,
    };

    public static IEnumerable<(string Kind, Action<SceneObject, RoomToy> Build)> Kinds => s_kinds.Select(static kind => (kind.Key, kind.Value));

    /// <summary>The picture of this name in the toy's colours.</summary>
    internal static string Art(this RoomToy toy, string name) =>
        "toys/" + name + (toy.Names.TryGetValue("dyes", out string? dyes) ? "@" + dyes : "");

    internal static string AnimationOr(this RoomToy toy, string usual) => toy.Names.GetValueOrDefault("animation", usual);

    /// <summary>A part that is seen; it stands upright and faces the viewer.</summary>
    internal static Picture AddPart(this SceneObject thing, string name, string art, Vector3 place = default)
    {
        var part = new SceneObject(name, thing).Add(new Picture { Sprite = Pictures.Get(art) });
        part.Transform.LocalPosition = place;
        return part;
    }

    /// <summary>A part that lies on the floor, below everybody's feet.</summary>
    internal static Picture AddFlatPart(this SceneObject thing, string name, string art, Vector3 place, int order = 0)
    {
        var part = thing.AddPart(name, art, place);
        part.Transform.LocalAngles = new Vector3(90, 0, 0);
        part.Object.Add(new DrawLayer { Layer = "Ground", Order = AboveGround + order });
        return part;
    }

    /// <summary>Where it can be touched and bumped into, and where nobody can walk.</summary>
    internal static void AddBody(this SceneObject thing, Vector3 center, Vector3 size, bool isObstacle = true)
    {
        thing.Add(new BoxCollider { Center = center, Size = size });
        if (isObstacle)
            thing.Add(new WalkObstacle { Size = new Vector2(size.X, size.Z) });
    }

    /// <summary>Lets hatchlings use it from a place beside it, unless the room has its own.</summary>
    internal static void AddActivityPoint(this SceneObject thing, Vector3 place)
    {
        var decoration = thing.Get<Decoration>()!;
        decoration.m_canBeUsed = true;
        if (decoration.m_activityPoints.Count > 0)
            return;
        var point = new SceneObject("Activity", thing);
        point.Transform.LocalPosition = place;
        decoration.m_activityPoints.Add(point);
    }
}
