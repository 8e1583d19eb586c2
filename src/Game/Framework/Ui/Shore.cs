using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A shore of the island world lies behind the game, as wide as the window is.</summary>
public static class Shore
{
    private const float TileWidth = 1152;

    /// <summary>Tiles on each side of the middle one; enough for the widest screens.</summary>
    private const int TilesAside = 2;

    /// <summary>The shore of that number. Without a board in front, the things that fill the strip below it are left out.</summary>
    public static SceneObject AddShore(this SceneObject parent, int number = 0, bool hasBoard = false)
    {
        var shore = parent.AddBox("Shore").Sized(0, 0);
        foreach (var thing in ShoreThing.Read(number))
        {
            if (hasBoard || !thing.BelowBoard)
                shore.Place(thing);
        }

        return shore;
    }

    private static void Place(this SceneObject parent, ShoreThing thing)
    {
        if (thing.Row)
        {
            var row = parent.AddBox(thing.Art + " row").Sized(0, 0).At(thing.At[0], thing.At[1]);
            for (int i = -TilesAside; i <= TilesAside; i++)
                row.AddLook(thing).At(i * TileWidth, 0);
            row.Move(thing, 0);
            return;
        }

        parent.PlaceOne(thing, 1);
        if (thing.Mirrored)
            parent.PlaceOne(thing, -1);
    }

    private static void PlaceOne(this SceneObject parent, ShoreThing thing, int side)
    {
        var placed = parent.AddLook(thing).At(side * thing.At[0], thing.At[1]);
        placed.Transform.LocalScale = new Vector3(side * thing.Scale, thing.Scale, 1);
        placed.Move(thing, side < 0 ? 0.37f : 0);
        foreach (var part in thing.Parts)
            placed.Place(part);
    }

    private static SceneObject AddLook(this SceneObject parent, ShoreThing thing)
    {
        if (thing.Art == null)
        {
            var box = parent.AddBox(thing.Effect ?? "Group").Sized(0, 0);
            if (thing.Effect != null)
                box.Add<ParticleEffect>().Load(thing.Effect).IsRealTime = true;
            return box;
        }

        var picture = parent.AddPicture(thing.Art, "backgrounds/" + thing.Art);
        picture.Color = (thing.Tint == null ? Color.White : Color.FromHex(thing.Tint)).WithAlpha(thing.Opacity);
        picture.Blend = thing.Glows ? BlendMode.Additive : BlendMode.Normal;
        if (picture.Sprite is { } sprite)
            picture.Pivot(sprite.Pivot.X, sprite.Pivot.Y).Sized(thing.Wide ? TileWidth * (2 * TilesAside + 1) : sprite.Size.X, sprite.Size.Y);
        return picture.Object;
    }

    private static void Move(this SceneObject placed, ShoreThing thing, float later)
    {
        if (thing.Rock != 0 || thing.Sway[0] != 0 || thing.Sway[1] != 0)
        {
            placed.Add(new Sway
            {
                Way = new Vector2(thing.Sway[0], thing.Sway[1]),
                Degrees = thing.Rock,
                Seconds = thing.Seconds,
                Phase = thing.Phase + later,
            });
        }

        if (thing.Breathe != 0)
            placed.Add(new Breathe { Amount = thing.Breathe, Seconds = thing.Seconds / 4 });
    }
}
