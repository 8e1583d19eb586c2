using System.Numerics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>A room in real space before a tilted camera, with the interface before it and scenery behind.</summary>
internal static class SpecimenRoom
{
    private const int VeilLayer = 6;

    public static void Build()
    {
        var sky = Canvas.Make("Sky");
        sky.Add(new DrawLayer { Layer = "Background" });
        sky.AddPicture("Sky", null, Color.FromHex("9BD8EE")).Object.Add<CoverWindow>();

        var eye = new SceneObject("Eye").Add(new Camera { IsPerspective = true, FieldOfView = 52, LayerMask = ~(1u << VeilLayer) });
        eye.Transform.LocalPosition = new Vector3(0, 7, -13);
        eye.Transform.LocalAngles = new Vector3(28, 0, 0);
        AddWater();
        for (int i = 0; i < 5; i++)
            AddHut(new Vector3(i * 2.6f - 5.2f, 0, i % 2 * 3));

        var canvas = Canvas.Make("Canvas");
        AddVeil(canvas);
        canvas.AddPicture("Bar", "ui/panel").Anchor(0.5f, 1).Pivot(0.5f, 1).Sized(900, 200).At(0, -40);
        canvas.AddLabel("Title", "The interface stays flat", 60, Color.FromHex("5A3A28")).Anchor(0.5f, 1).Sized(800, 100).At(0, -140);

        var album = canvas.AddPicture("Album").Anchor(0.5f, 0).Pivot(0.5f, 0).Sized(360, 360).At(0, 60);
        canvas.Delay(0.5f, () => album.Sprite = TakePhoto());

        // What the eye sees on a hut, marked by the interface: both cameras meet on the screen.
        var door = eye.WorldToViewport(new Vector3(0, 0.6f, 0));
        var mark = Camera.Interface.ViewportToWorld(new Vector2(door.X, door.Y));
        var ring = canvas.AddPicture("Mark", "ui/glow", Color.FromHex("FFD23F")).Sized(160, 160);
        ring.Transform.Position = mark;
    }

    /// <summary>A camera that rests but for one picture, which then lives on as plain pixels, by way of a file.</summary>
    private static Sprite? TakePhoto()
    {
        var eye = new SceneObject("Photographer").Add(new Camera { IsPerspective = true, LayerMask = ~(1u << VeilLayer), Enabled = false });
        eye.Transform.LocalPosition = new Vector3(0, 1, -3);
        eye.Target = new CameraPicture(eye.Object, 160, 160);
        eye.Render();
        var photo = eye.Target.Read();
        eye.Object.Remove();
        return photo != null && PixelImage.FromPng(photo.ToPng()) is { } read ? Pictures.FromPixels("photo", read) : null;
    }

    private static void AddWater()
    {
        var water = new SceneObject("Water");
        water.Transform.LocalAngles = new Vector3(90, 0, 0);
        water.Add(new DrawLayer { Layer = "Ground" });
        water.Transform.LocalPosition = new Vector3(0, -0.6f, 4);
        water.AddPicture("Bed", null, Color.FromHex("3FA9C9")).Sized(4000, 2400).Scaled(0.01f);
        var surface = water.AddPicture("Surface", "backgrounds/wash_beach").Sized(4000, 240).Scaled(0.01f);
        surface.Transform.LocalPosition = new Vector3(0, -6, 0);
        surface.Object.Add(new Flowing { Surface = surface });
    }

    private static void AddHut(Vector3 place)
    {
        var hut = new SceneObject("Hut");
        hut.Transform.LocalPosition = place;
        hut.Add<DrawnAsOne>();
        AddWall(hut, "Wall", "E8C48A", new Vector3(0, 1, 0), 200, 200);
        AddWall(hut, "Door", "7A4A2A", new Vector3(0, 0.6f, 0), 70, 120);
        AddWall(hut, "Roof", "C25B3F", new Vector3(0, 2.2f, 0), 240, 60);
    }

    private static void AddWall(SceneObject hut, string name, string color, Vector3 at, float width, float height)
    {
        var wall = hut.AddPicture(name, null, Color.FromHex(color)).Sized(width, height).Scaled(0.01f);
        wall.Transform.LocalPosition = at;
    }

    /// <summary>A camera of its own looks at the holes on a dark ground; its small picture lies over the room.</summary>
    private static void AddVeil(SceneObject canvas)
    {
        var eye = new SceneObject("Veil Eye").Add(new Camera { LayerMask = 1u << VeilLayer, Background = new Color(0.1f, 0.12f, 0.25f, 0.8f) });
        eye.Target = new CameraPicture(eye.Object, 144, 256);
        eye.Transform.LocalPosition = new Vector3(0, 0, -10);
        for (int i = 0; i < 3; i++)
        {
            var hole = new SceneObject("Hole") { Layer = VeilLayer };
            hole.Transform.LocalPosition = new Vector3(i * 3 - 3, -6 + i, 0);
            hole.Add(new Picture { Sprite = Pictures.Get(i == 1 ? "pieces/starfruit" : "ui/glow"), Blend = BlendMode.Cut });
        }

        canvas.AddPicture("Veil").Fill().Object.Get<Picture>()!.Sprite = eye.Target.Sprite;
    }

    private sealed class Flowing : Component
    {
        public required Picture Surface { get; init; }

        protected override void Tick() => Surface.Scroll = new Vector2(World.Time.Time * 0.1f, 0);
    }
}
