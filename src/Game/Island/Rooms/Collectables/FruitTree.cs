using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Every room has one, in its own colours.</summary>
public static class FruitTree
{
    public const string Kind = "fruit tree";

    private const float LookScale = 0.78f;
    private const float ShadowWidth = 2.8f;
    private const float FruitRadius = 0.26f;

    /// <summary>How far from it a hatchling stumbles over a fruit.</summary>
    private const float FoundWithin = 0.5f;

    /// <summary>Trees stand at the left, so that everybody comes from the right; nearer, they would kick it away.</summary>
    private const float BesideFruit = 0.78f;

    private static readonly Vector3 s_crown = new(0.2f, 2.1f, -0.9f);

    /// <summary>"dyes" are the colours of leaves and fruit; where no tree could take root, it stands in a "pot".</summary>
    public static void Build(SceneObject made, RoomToy toy)
    {
        string dyes = toy.Names.GetValueOrDefault("dyes", "");
        string leaf = dyes.Length > 0 ? "@" + dyes : "", fruit = dyes.Contains(',') ? "@" + dyes[(dyes.IndexOf(',') + 1)..] : "";
        var tree = new RoomThing { Art = "fruit_tree" + leaf, Scale = LookScale, Shadow = ShadowWidth };
        made.AddLookOf(toy.Names.TryGetValue("pot", out string? pot) ? Plant(tree, pot) : tree);
        made.Add(new BoxCollider { Center = new Vector3(0, 1.6f, 0), Size = new Vector3(2.6f, 3.2f, 0.5f) });
        made.Add(new WalkObstacle { Size = new Vector2(0.9f), IsRound = true });
        var decoration = made.Get<Decoration>()!;
        decoration.m_allowDragging = false;
        decoration.animator = made.Add<Animator>().Load("decoration");
        var crown = new SceneObject("Crown", made);
        crown.Transform.LocalPosition = s_crown;
        crown.Transform.LocalAngles = new Vector3(0, 180, 0);
        made.Add(new FruitsSpawner
        {
            m_fruits = [new(FruitOf("rooms/fruit" + fruit))],
            m_spawnPosition = crown,
            m_forceMin = 0.2f,
            m_forceMax = 0.5f,
            m_spawnDelay = 0.3f,
            m_spawnAudioEvent = "fruit_drop",
        });
    }

    private static RoomThing Plant(RoomThing tree, string pot)
    {
        (tree.Shadow, tree.At) = (0, [0, 0.5f]);
        return new RoomThing
        {
            Shadow = ShadowWidth,
            Parts = [new RoomThing { Art = pot + "_soil", At = [0, 0.72f], Scale = LookScale }, tree, new RoomThing { Art = pot, Scale = LookScale }],
        };
    }

    private static Template FruitOf(string art) => new("Fruit", made =>
    {
        made.Tag = RoomTags.Collectable;
        made.Layer = RoomLayers.Decoration;
        made.Add(new Picture { Sprite = Pictures.Get(art) });
        made.Add(new SphereCollider { Radius = FruitRadius, Bounciness = 0.3f });
        made.Add(new SphereCollider { Radius = FoundWithin, IsTrigger = true });
        made.Add(new Body { Mass = 0.3f, Drag = 0.6f, Frozen = BodyAxes.TurnX | BodyAxes.TurnY });
        made.Add(new IslandFruit { m_targetOffset = new Vector3(BesideFruit, 0, 0) });
    });
}
