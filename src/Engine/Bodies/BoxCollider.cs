using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Plumora.Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set => Change(ref field, value); } = Vector3.One;

    protected override RigidBodyShape MakeShape(Vector3 scale) =>
        new BoxShape(Vector3.Max(Size * scale, new Vector3(Smallest)).ToJitter());
}
