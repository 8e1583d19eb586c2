using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Makes a decoration a toy: all its parts, where one touches and uses it, and what it does.</summary>
public static class ToyMaker
{
    private static readonly Dictionary<string, Action<SceneObject, ToyData>> s_kinds = new()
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

    public static IReadOnlyCollection<string> Kinds => s_kinds.Keys;

    /// <summary>To be called while the decoration's object is built.</summary>
    public static void Build(SceneObject thing, ToyData toy)
    {
        if (!s_kinds.TryGetValue(toy.Kind, out var build))
        {
            Log.Error($"ToyMaker :: {thing.Name} can't be a {toy.Kind}; there are {string.Join(", ", s_kinds.Keys)}");
            return;
        }

        thing.Layer = RoomLayers.Decoration;
        thing.GetOrAdd<Decoration>();
        build(thing, toy);
    }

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
        part.Object.Add(new DrawLayer { Layer = "Ground", Order = order });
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
