using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A shore of the island world lies behind the game, as wide as the window is.</summary>
public static class Shore
{
    /// <summary>The tag of pieces in front that are <see cref="ShoreThing.Early"/>.</summary>
    public const string Early = "Early";

    private const float Width = 5 * 1152;
    private const float Height = 2560;

    /// <summary>Colours that are stretched so far end softly, which nobody should see.</summary>
    private const float SoftEdges = 360;

    public static SceneObject AddShore(this SceneObject parent, int number = 0) => parent.AddShore(ShoreThing.Read(number));

    public static SceneObject AddShore(this SceneObject parent, ShoreThing[] things)
    {
        var shore = parent.AddBox("Shore").Sized(0, 0);
        shore.Add(new CoverWindow { Scenery = new Vector2(Width - SoftEdges, Height) });
        var front = parent.AddBox("Front").Sized(0, 0).Anchor(0.5f, 0).At(0, GameScreen.DesignHeight / 2);
        foreach (var thing in things)
            (thing.Front ? front : shore).Place(thing);
        return shore;
    }

    /// <summary>Only what stands there, around the middle of a place that has a ground of its own.</summary>
    public static void AddThings(this SceneObject place, ShoreThing[] things) => Array.ForEach(things, place.Place);

    private static void Place(this SceneObject parent, ShoreThing thing)
    {
        parent.Place(thing, 1);
        if (thing.Mirrored)
            parent.Place(thing, -1);
    }

    private static void Place(this SceneObject parent, ShoreThing thing, int side)
    {
        var at = new Vector2(side * thing.At[0], thing.At[1]);
        // What stands in front can be moved from outside, whatever it does by itself.
        if (thing.Front)
        {
            (parent, at) = (parent.AddBox("Piece").Sized(0, 0).At(at.X, at.Y), Vector2.Zero);
            parent.Tag = thing.Early ? Early : "";
        }

        var placed = parent.AddLook(thing).At(at.X, at.Y);
        placed.Transform.LocalScale = new Vector3(side * thing.Scale, thing.Scale, 1);
        // The two sides don't move as one.
        placed.Move(thing, side < 0 ? thing.Phase + 0.37f : thing.Phase);
        foreach (var part in thing.Parts)
            placed.Place(part);
    }

    private static SceneObject AddLook(this SceneObject parent, ShoreThing thing)
    {
        if (thing.Picture is not { } art)
        {
            var effect = parent.AddBox(thing.Effect ?? "Group").Sized(0, 0);
            if (thing.Effect != null)
                effect.Add<ParticleEffect>().Load(thing.Effect).IsRealTime = true;
            return effect;
        }

        var picture = parent.AddPicture(Path.GetFileName(art), art);
        picture.Color = (thing.Tint == null ? Color.White : Color.FromHex(thing.Tint)).WithAlpha(thing.Opacity);
        picture.Blend = thing.Glows ? BlendMode.Additive : BlendMode.Normal;
        if (picture.Sprite is { } sprite)
            picture.Pivot(sprite.Pivot.X, sprite.Pivot.Y).Sized(thing.Wide ? Width : sprite.Size.X, sprite.Size.Y);
        if (thing.Narrow)
            picture.Object.Add<InNarrowWindow>();
        return picture.Object;
    }

    private static void Move(this SceneObject placed, ShoreThing thing, float phase)
    {
        var way = new Vector2(thing.Sway[0], thing.Sway[1]);
        if (thing.Rock != 0 || way != Vector2.Zero)
            placed.Add(new Sway { Way = way, Degrees = thing.Rock, Seconds = thing.Seconds, Phase = phase });
        if (thing.Breathe != 0)
            placed.Add(new Breathe { Amount = thing.Breathe, Seconds = thing.Seconds / 4 });
    }
}
