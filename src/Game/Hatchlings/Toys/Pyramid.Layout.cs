using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class Pyramid
{
    private const float Side = 0.7f;
    private const int Rows = 3;

    /// <summary>Who only walks by knocks nothing over.</summary>
    private const float Elbowroom = 0.55f;

    internal static void Build(SceneObject made, RoomToy toy)
    {
        made.Get<Decoration>()!.m_allowDragging = false;
        made.Add(new WalkObstacle { Size = new Vector2(Rows * Side, Side) + new Vector2(Elbowroom) });
        made.Add(new BoxCollider { Center = new Vector3(0, Side / 2, 0), Size = new Vector3(Rows * Side, Side, Side), IsTrigger = true });
        for (int row = 0; row < Rows; row++)
        {
            int count = Rows - row;
            for (int i = 0; i < count; i++)
                AddBlock(made, new Vector3((i - (count - 1) / 2f) * (Side + 0.02f), (row + 0.5f) * Side, 0), toy);
        }

        made.Add<Pyramid>();
    }

    /// <summary>Blocks fall only to the sides, so that their pictures always face the viewer.</summary>
    private static void AddBlock(SceneObject made, Vector3 place, RoomToy toy)
    {
        var block = made.AddPart("Block", toy.Art("block"), place).Object;
        block.Layer = RoomLayers.Decoration;
        block.Add(new BoxCollider { Size = new Vector3(Side) });
        block.Add(new Body { Mass = 0.3f, Frozen = BodyAxes.MoveZ | BodyAxes.TurnX | BodyAxes.TurnY });
    }
}
