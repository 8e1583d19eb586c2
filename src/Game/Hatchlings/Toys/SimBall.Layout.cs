using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class SimBall
{
    private const float Radius = 0.44f;

    internal static void Build(SceneObject made, RoomToy toy)
    {
        var deco = made.Get<Decoration>()!;
        deco.m_draggingOffset = new Vector3(0, 1, 0);
        made.Add(new SphereCollider { Radius = Radius });
        made.Add(new Body { Mass = 1, Drag = 0.25f, SpinDrag = 0.6f });
        var ball = made.Add<SimBall>();
        ball.m_resetPosition = made.Transform.Position + Vector3.UnitY;
        ball.m_shadow = made.AddFlatPart("Shadow", "toys/shadow", Vector3.Zero, order: 10).Object;
        ball.m_mesh = made.AddPart("Ball", toy.Art("ball")).Object;
    }
}
