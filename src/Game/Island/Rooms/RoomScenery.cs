using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Puts the things of a room's file into real space: flat pictures that stand upright or lie on the floor.</summary>
public static class RoomScenery
{
    /// <summary>Shadows lie on everything that lies, and below all that stands.</summary>
    private const int ShadowOrder = 1000;

    /// <summary>Of its width: flat pictures have no depth of their own.</summary>
    private const float ShadowDepth = 0.45f;

    private static readonly Vector3 s_lying = new(90, 0, 0);

    /// <summary>Behind everything, in the order in which they are placed.</summary>
    public static void AddBackdrop(this SceneObject parent, RoomThing[] things)
    {
        for (int i = 0; i < things.Length; i++)
            parent.AddThing(things[i]).Add(new DrawLayer { Layer = "Ground", Order = i });
    }

    /// <summary>Answers the thing's own object, which others may move and scale; its look sways below it.</summary>
    public static SceneObject AddThing(this SceneObject parent, RoomThing thing)
    {
        var root = new SceneObject(NameOf(thing), parent);
        root.Transform.LocalPosition = PlaceOf(thing);
        root.AddLookOf(thing);
        return root;
    }

    public static Vector3 PlaceOf(RoomThing thing) =>
        thing.At.Length > 2 ? new Vector3(thing.At[0], thing.At[1], thing.At[2]) : new Vector3(thing.At[0], 0, thing.At[1]);

    public static void AddLookOf(this SceneObject root, RoomThing thing)
    {
        if (thing.Shadow > 0)
            root.AddShadow(thing.Shadow);
        if (thing.Lies)
            root.Transform.LocalAngles = s_lying;
        else if (thing.Parts.Length > 0)
            root.Add<DrawnAsOne>();
        AddLook(root, thing);
    }

    private static void AddLook(SceneObject root, RoomThing thing)
    {
        bool isSized = thing.Size[0] > 0;
        var look = new SceneObject("Look", root, isSized);
        var scale = new Vector3(thing.Flipped ? -thing.Scale : thing.Scale, thing.Scale, 1);
        look.Transform.LocalScale = isSized ? scale / GameScreen.UnitsPerWorldUnit : scale;
        look.Transform.LocalAngle = thing.Turned;
        if (thing.Art != null && Pictures.Get(thing.Art.Contains('/') ? thing.Art : "rooms/" + thing.Art) is { } sprite)
            AddPicture(look, thing, sprite, isSized);
        if (thing.Effect != null)
            look.Add<ParticleEffect>().Load(thing.Effect);
        var way = new Vector2(thing.Sway[0], thing.Sway[1]);
        if (thing.Rock != 0 || way != Vector2.Zero)
            look.Add(new Sway { Way = way, Degrees = thing.Rock, Seconds = thing.Seconds, Phase = thing.Phase });
        if (thing.Breathe != 0)
            look.Add(new Breathe { Amount = thing.Breathe, Seconds = thing.Seconds / 4 });
        foreach (var part in thing.Parts)
            AddPart(look, part);
    }

    private static void AddPart(SceneObject look, RoomThing part)
    {
        var root = new SceneObject(NameOf(part), look) { ActiveSelf = !part.Hidden };
        root.Transform.LocalPosition = new Vector3(part.At[0], part.At[1], 0);
        AddLook(root, part);
    }

    private static string NameOf(RoomThing thing) => thing.Name ?? thing.Art ?? thing.Effect ?? "Group";

    private static void AddPicture(SceneObject look, RoomThing thing, Sprite sprite, bool isSized)
    {
        var picture = look.Add(new Picture
        {
            Sprite = sprite,
            Color = (thing.Tint == null ? Color.White : Color.FromHex(thing.Tint)).WithAlpha(thing.Opacity),
            Blend = thing.Glows ? BlendMode.Additive : BlendMode.Normal,
        });
        if (isSized)
            picture.Pivot(sprite.Pivot.X, sprite.Pivot.Y).Sized(thing.Size[0] * GameScreen.UnitsPerWorldUnit, thing.Size[1] * GameScreen.UnitsPerWorldUnit);
        if (thing.Flow[0] != 0 || thing.Flow[1] != 0)
            look.Add(new WaterScrollingUVs { uvAnimationRate = new Vector2(Math.Sign(thing.Flow[0]), Math.Sign(thing.Flow[1])), m_curveTime = 1 / Math.Max(MathF.Abs(thing.Flow[0]), MathF.Abs(thing.Flow[1])) });
        if (thing.Flicker > 0)
            look.Add(new Flicker { Amount = thing.Flicker, Seconds = thing.Seconds, Phase = thing.Phase });
    }

    private static void AddShadow(this SceneObject root, float width)
    {
        var shadow = new SceneObject("Shadow", root);
        shadow.Transform.LocalAngles = s_lying;
        shadow.Add(new DrawLayer { Layer = "Ground", Order = ShadowOrder });
        if (Pictures.Get("rooms/shadow") is not { } sprite)
            return;
        float scale = width * GameScreen.UnitsPerWorldUnit / sprite.Size.X;
        shadow.Transform.LocalScale = new Vector3(scale, scale * ShadowDepth, 1);
        shadow.Add(new Picture { Sprite = sprite });
    }
}
