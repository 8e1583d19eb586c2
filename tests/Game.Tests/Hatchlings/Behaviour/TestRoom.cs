using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Four walls, a floor, and things to sit on, to use and to tap.</summary>
internal sealed class TestRoom
{
    private readonly List<HatchlingBT> m_hatchlings = [];

    public TestRoom(float width = 7, float depth = 9)
    {
        var half = new Vector2(width, depth) / 2;
        var floor = new SceneObject("Floor") { Layer = RoomLayers.Floor };
        floor.Transform.Position = SimManager.RoomCenter;
        floor.Add(new BoxCollider { Center = new Vector3(0, -0.5f, 0), Size = new Vector3(width + 4, 1, depth + 4) });
        floor.Add(new WalkArea { Outline = [-half, new(half.X, -half.Y), half, new(-half.X, half.Y)] });
        var wall = new SceneObject("Wall") { Layer = RoomLayers.ColliderInvisible };
        wall.Transform.Position = SimManager.RoomCenter - new Vector3(half.X + 0.5f, 0, 0);
        wall.Add(new BoxCollider { Size = new Vector3(1, 4, depth) });
        var camera = new SceneObject("Camera") { Tag = "MainCamera" };
        camera.Transform.Position = new Vector3(0, 9, -40);
        camera.Transform.LocalAngles = new Vector3(17, 0, 0);
        camera.Add(new Camera { IsPerspective = true, FieldOfView = 23 });
        Sim = SimManager.Template.Copy<SimManager>();
    }

    public SimManager Sim { get; }

    public IReadOnlyList<HatchlingBT> Hatchlings => m_hatchlings;

    public HatchlingBT Add(string id, string temper = "", Vector3? place = null)
    {
        var hatchling = HatchlingBT.Template.Copy<HatchlingBT>();
        hatchling.SetConfig(new HatchlingConfig { m_temper = temper, m_speechGroups = [temper] }, id, null);
        hatchling.Object.Name = id;
        if (place is { } wanted)
            hatchling.Transform.Position = wanted;
        else
            hatchling.SetInitialPosition();
        m_hatchlings.Add(hatchling);
        return hatchling;
    }

    /// <summary>A thing of this size with a place before it from which it is used.</summary>
    public Decoration AddDecoration(string name, Vector3 place, float size = 1, float height = 0.6f)
    {
        var made = new SceneObject(name) { Layer = RoomLayers.Decoration };
        made.Transform.Position = place;
        made.Add(new BoxCollider { Center = new Vector3(0, height / 2, 0), Size = new Vector3(size, height, size) });
        made.Add(new WalkObstacle { Size = new Vector2(size) });
        var point = new SceneObject("Use", made);
        point.Transform.LocalPosition = new Vector3(0, 0, -size / 2 - 0.5f);
        return made.Add(new Decoration { m_activityPoints = { point } });
    }

    public Decoration AddShow(string name, Vector3 place, string animation = "CHEER")
    {
        var decoration = AddDecoration(name, place);
        decoration.m_canBeUsed = true;
        decoration.Object.Add(new DecoUseHatchlingAnimation { m_animation = animation, m_loopCount = 2 });
        return decoration;
    }

    public SimBox AddBox(string name, Vector3 place, int seats)
    {
        const float Height = 0.6f;
        var decoration = AddDecoration(name, place, size: 1.4f, Height);
        var slots = new SceneObject[seats];
        for (int i = 0; i < seats; i++)
        {
            slots[i] = new SceneObject("Seat " + i, decoration.Object);
            slots[i].Transform.LocalPosition = new Vector3(i - (seats - 1) / 2f, Height, 0) * new Vector3(0.6f, 1, 1);
        }

        return decoration.Object.Add(new SimBox { m_slots = slots, m_minUsageTime = 4 });
    }

    /// <summary>Everything stands, and life begins.</summary>
    public void Open() => EventManager.SendSimpleEvent(Events.RoomDataLoaded);
}
