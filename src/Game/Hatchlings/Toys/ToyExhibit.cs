using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>
/// All toys on an empty floor, with some hatchlings who have never seen them. Behind "--toy" stands one that they shall use at once.
/// </summary>
public sealed class ToyExhibit : Component
{
    public const string SceneName = "Toys";

    private static readonly (string Kind, Vector3 Place)[] s_toys =
    [
        ("music", new(-3.1f, 0, -1.5f)), ("bench", new(0, 0, -1.6f)), ("trampoline", new(3.2f, 0, -1.6f)),
        ("tub", new(-2.8f, 0, -5.6f)), ("drink", new(2.9f, 0, -5.2f)), ("pyramid", new(0.4f, 0, -4.6f)),
        ("piano", new(0, 0, -9f)), ("ball", new(1, 1, -12f)),
    ];

    /// <summary>What the camera looks at.</summary>
    private static readonly Vector3 s_middle = new(0, -1.2f, -5.1f);

    private static readonly (Vector3 Place, Vector3 Size)[] s_walls =
    [
        (new(-5.5f, 5, -8), new(1, 10, 20)), (new(5.5f, 5, -8), new(1, 10, 20)),
        (new(0, 5, 0.5f), new(12, 10, 1)), (new(0, 5, -17.5f), new(12, 10, 1)),
    ];

    public static void Build()
    {
        GameManagers.Spawn();
        var eye = new SceneObject("Main Camera") { Tag = "MainCamera" };
        eye.Transform.LocalPosition = new Vector3(0, 18.8f, -47.3f);
        eye.Transform.LocalAngles = new Vector3(24, 0, 0);
        eye.Add(new Camera { IsPerspective = true, FieldOfView = 15 });

        var floor = new SceneObject("Floor") { Layer = RoomLayers.Floor };
        floor.Add(new WalkArea { Outline = [new(-3.3f, -17), new(3.3f, -17), new(4.9f, -0.5f), new(-4.9f, -0.5f)] });
        floor.Add(new BoxCollider { Size = new Vector3(100, 2, 100), Center = new Vector3(0, -1, 0) });
        floor.Add<RoomTouch>();
        foreach (var (place, size) in s_walls)
            floor.Add(new BoxCollider { Center = place, Size = size });

        SimManager.Template.Make();
        Canvas.Make("Menus").Add(new IslandMenus { Enabled = false });
        var toys = new SceneObject("Toys") { Tag = RoomTags.DecorationsRoot };
        foreach (var (kind, place) in s_toys)
            new Template(kind, made => Fill(made, kind)).Make(toys).Transform.Position = place;
        foreach (var known in IslandData.Instance!.m_hatchlingsData.Take(3))
            SimManager.Instance!.BringHome(new HatchlingInventoryItem { stringId = known.stringId });
        EventManager.SendSimpleEvent(Events.RoomDataLoaded);
        toys.Add<ToyExhibit>();
    }

    private static void Fill(SceneObject made, string kind)
    {
        made.Layer = RoomLayers.Decoration;
        made.Add<Decoration>();
        RoomToys.Build(made, new RoomToy { Kind = kind });
    }

    protected override void OnFirstRun()
    {
        if (LaunchOptions.Get("--toy") is { } kind && Object.Find(kind)?.Get<Decoration>() is { } toy)
            Object.Delay(0.8f, () => Use(toy));
    }

    private static void Use(Decoration toy)
    {
        var camera = Camera.Main;
        camera.Transform.Position += toy.Transform.Position - s_middle;
        camera.FieldOfView = 8;
        var player = SimManager.Instance!.Agents[0];
        if (toy.CanBeUsed && player.SetDecorationToUse(toy))
            player.UseDecoration();
        else
            toy.OnClick();
    }
}
