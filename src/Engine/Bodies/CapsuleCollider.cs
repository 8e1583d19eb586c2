using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Plumora.Engine;

/// <summary>Stands upright along the object's y axis.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    /// <summary>From end to end, with both round caps.</summary>
    public float Height { get; set => Change(ref field, value); } = 2;

    protected override RigidBodyShape MakeShape(Vector3 scale)
    {
        float radius = Math.Max(Radius * Math.Max(scale.X, scale.Z), Smallest);
        return new CapsuleShape(radius, Math.Max(Height * scale.Y - 2 * radius, 0));
    }
}
