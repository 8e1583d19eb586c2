using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Plumora.Engine;

public sealed class SphereCollider : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    protected override RigidBodyShape MakeShape(Vector3 scale) =>
        new SphereShape(Math.Max(Radius * Math.Max(scale.X, Math.Max(scale.Y, scale.Z)), Smallest));
}
