using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// A flat part of the world that can be tapped, round or square, in the plane in which its object's picture lies. What the
/// interface covers can't be reached.
/// </summary>
public sealed class TapTarget : Component
{
    /// <summary>In the object's own units.</summary>
    public Vector2 Center { get; set; }

    /// <summary>Above 0 it is round, and its size doesn't count.</summary>
    public float Radius { get; set; }

    public Vector2 Size { get; set; } = Vector2.One;

    public event Action? Pressed;

    /// <summary>After a press here, wherever the pointer is let go. True when that is here, too.</summary>
    public event Action<bool>? Released;

    /// <summary>The first target of these layers under the pointer, also where the interface covers it.</summary>
    public static TapTarget? UnderPointer(uint layerMask = uint.MaxValue) => World.Current.Slot<TapTargets>().UnderPointer(layerMask);

    protected internal override void OnEnabled() => World.Slot<TapTargets>().Add(this);

    protected internal override void OnDisabled() => World.Slot<TapTargets>().Remove(this);

    internal void Press() => Pressed?.Invoke();

    internal void Release(bool isOver) => Released?.Invoke(isOver);

    /// <summary>How far along the ray it lies; none when the ray misses it.</summary>
    internal float? Meet(Ray ray)
    {
        if (!Matrix4x4.Invert(Transform.WorldMatrix, out var inverse))
            return null;
        var origin = Vector3.Transform(ray.Origin, inverse);
        var direction = Vector3.TransformNormal(ray.Direction, inverse);
        float distance = -origin.Z / direction.Z;
        if (!float.IsFinite(distance) || distance < 0)
            return null;
        var point = origin + direction * distance;
        var way = Vector2.Abs(new Vector2(point.X, point.Y) - Center);
        bool isMet = Radius > 0 ? way.Length() <= Radius : way.X <= Size.X / 2 && way.Y <= Size.Y / 2;
        return isMet ? distance : null;
    }
}
