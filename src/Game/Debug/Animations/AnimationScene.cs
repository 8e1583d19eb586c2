using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>Everybody who stands on a board, and a hatchling, with all that they can do. The wheel zooms, and dragging moves.</summary>
public sealed class AnimationScene : Component
{
    public const string SceneName = "AnimationTest";

    private const float ZoomPerTurn = 1.15f;
    private const float Nearest = 2, Furthest = 60;

    private static readonly string[] s_directions = ["RIGHT", "LEFT", "UP", "DOWN"];

    /// <summary>Pieces wait for these before they let go of their cell, land, hit, or answer each other.</summary>
    private static readonly AnimationEventData[] s_moves =
        [.. s_directions.SelectMany(static way => (AnimationEventData[])[new("MOVE_" + way, "START_MOVE"), new("MOVE_" + way, "STOP_MOVE")])];

    private static readonly Dictionary<string, AnimationEventData[]> s_awaited = new()
    {
        ["bird"] = [.. s_moves, new("DROP_IN", "highest_point")],
        ["beast"] =
        [
            .. s_moves, new("ATTACK", "attack"), new("SPIT", "attack"),
            new("TEASE_LEFT", "pig_interaction_animation_starts_here"), new("TEASE_RIGHT", "pig_interaction_animation_starts_here"),
        ],
        ["hatchling"] = [],
    };

    private Vector2 m_pointer;

    public static void Build()
    {
        GameManagers.Spawn();
        Camera.Main.Background = Color.FromHex("8FC7CF");
        Camera.Main.HalfHeight = 10;
        // The upper left corner of the rows.
        Camera.Main.Transform.Position += new Vector3(Camera.Main.HalfHeight * 0.6f, -Camera.Main.HalfHeight * 0.8f, 0);
        var label = new SceneObject("Label");
        label.Add(new Label { FontSize = 24, Color = Kit.Brown });
        var scene = new SceneObject("Animations");
        foreach (var (rig, awaited) in s_awaited)
        {
            var data = FigureLibrary.Get(rig)!;
            // What only changes a part of another skin, like a turtle's last shell, can't stand by itself.
            var skins = data.Skins.Select(static skin => skin.Name).Where(static name => name is not ("plain" or "perched") && !char.IsAsciiDigit(name[^1]));
            foreach (string skin in rig == "hatchling" ? skins.Take(1) : skins)
            {
                var row = new SceneObject(skin, scene);
                row.Add(new IngameAnimationTestData
                {
                    skeleton = row.Add<Figure>().Load(rig, skin),
                    animations = [.. data.Animations.Select(static animation => animation.Name)],
                    animationEvents = [.. awaited],
                });
            }
        }

        scene.Add(new IngameAnimationsSpawner { textLabel = label });
        scene.Add<AnimationScene>();
    }

    protected override void Tick()
    {
        var (camera, input) = (Camera.Main, World.Input);
        camera.HalfHeight = Math.Clamp(camera.HalfHeight * MathF.Pow(ZoomPerTurn, -input.Wheel), Nearest, Furthest);
        if (input is { IsHeld: true, IsPressed: false })
        {
            var way = camera.ScreenToWorld(m_pointer) - camera.ScreenToWorld(input.PointerPosition);
            camera.Transform.Position += way with { Z = 0 };
        }

        m_pointer = input.PointerPosition;
    }
}
