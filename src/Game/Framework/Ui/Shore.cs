using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>The shore in warm afternoon light that lies behind the game, as wide as the window is.</summary>
public static class Shore
{
    private const float Width = 5 * 1152;
    private const float Height = 2560;

    public static SceneObject AddShore(this SceneObject parent)
    {
        var shore = parent.AddBox("Shore").Sized(0, 0);
        shore.Add(new CoverWindow { Scenery = new Vector2(Width, Height) });
        shore.AddPicture("Base", "backgrounds/shore_base").Sized(Width, Height);
        shore.Place("sun_glow", 230, 760);
        shore.Place("cloud_1", -330, 980).Swaying(30, 0, 0, 47);
        shore.Place("cloud_2", 300, 890).Swaying(24, 0, 0, 38, 0.4f);
        shore.Place("island_1", -300, 714);
        shore.Place("island_2", 390, 716, 0.8f);
        foreach (int side in (int[])[1, -1])
        {
            shore.Place("island_2", side * 1050, 714, 1.1f);
            shore.Place("cloud_1", side * 1000, 1050, 1.1f).Swaying(30, 0, 0, 53, 0.7f);
        }

        shore.PlaceStrip("sea_glints", 60).Swaying(9, 5, 0, 7);
        shore.Place("boat", 150, 640, 0.5f).Swaying(12, 3, 2.5f, 5);
        shore.PlaceStrip("sand_marks", -1010);
        shore.PlaceStrip("wash", -650).Swaying(0, 7, 0, 6.3f, 0.3f);
        foreach (int side in (int[])[1, -1])
        {
            shore.Place("palm_trunk", side * 1040 - 70, -860);
            shore.Place("palm_crown", side * 1040 + 30, 10, 1.25f).Swaying(0, 0, 1.6f, 5.5f, side * 0.2f);
            shore.Place("bush_1", side * 880, -950, 1.1f).Swaying(0, 0, 1.2f, 4.6f, 0.5f);
            shore.Place("rocks", side * 1260, -800, 1.2f);
            shore.Place("bush_2", side * 1330, -960, 1.2f).Swaying(0, 0, 1.2f, 4.1f);
        }

        shore.Place("rocks", 330, -710, 0.7f);
        shore.Place("bush_1", -520, -1070, 1.05f).Swaying(0, 0, 1.4f, 4.4f);
        shore.Place("bush_2", 530, -1050, 1.15f).Swaying(0, 0, 1.4f, 4.9f, 0.3f);
        return shore;
    }

    private static SceneObject Place(this SceneObject shore, string picture, float x, float y, float scale = 1)
    {
        var placed = shore.AddPicture(picture, "backgrounds/" + picture).Scaled(scale);
        if (placed.Sprite != null)
            placed.Pivot(placed.Sprite.Pivot.X, placed.Sprite.Pivot.Y);
        return placed.At(x, y).Object;
    }

    private static SceneObject PlaceStrip(this SceneObject shore, string picture, float y)
    {
        var strip = shore.AddPicture(picture, "backgrounds/" + picture).At(0, y);
        return strip.Sized(Width, strip.Rect.Height).Object;
    }

    private static void Swaying(this SceneObject swaying, float x, float y, float degrees, float seconds, float phase = 0) =>
        swaying.Add(new Sway { Way = new Vector2(x, y), Degrees = degrees, Seconds = seconds, Phase = phase });
}
