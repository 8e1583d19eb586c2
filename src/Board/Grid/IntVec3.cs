/*
 * Holds three whole numbers as an immutable value, with sums, comparison by value and implicit
 * conversions to the two-number and floating-point vectors. Code that takes an IntVec2 can thus be
 * handed an IntVec3 directly.
 */
using System.Numerics;

namespace Plumora.Board;

/// <summary>A cell of the board with a third number, mostly the layer.</summary>
public readonly struct IntVec3 : IEquatable<IntVec3>
{
    public readonly int x;
    public readonly int y;
    public readonly int z;

    public IntVec3(int x, int y, int z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    public static IntVec3 Zero => new(0, 0, 0);
    public static IntVec3 One => new(1, 1, 1);

    public bool IsZero => x == 0 && y == 0 && z == 0;

    public bool Equals(IntVec3 other) => x == other.x && y == other.y && z == other.z;
    public override bool Equals(object? obj) => obj is IntVec3 other && Equals(other);
    /// <summary>
    /// Equal values hash alike, but order doesn't count: 1,2,3 and 3,2,1 share the hash 0, and
    /// Equals tells them apart.
    /// </summary>
    public override int GetHashCode() => x ^ y ^ z;
    public override string ToString() => $"{x},{y},{z}";

    public static IntVec3 operator +(IntVec3 a, IntVec3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static IntVec3 operator -(IntVec3 a, IntVec3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    /// <summary>
    /// Drops z without a cast at the call: 4,7,2 becomes 4,7.
    /// </summary>
    public static implicit operator IntVec2(IntVec3 value) => new(value.x, value.y);
    public static implicit operator Vector2(IntVec3 value) => new(value.x, value.y);
    public static implicit operator Vector3(IntVec3 value) => new(value.x, value.y, value.z);
}
