using System.Numerics;

namespace Plumora.Board;

/// <summary>A cell of the board, or a step between cells. Rows count upwards.</summary>
public readonly struct IntVec2 : IEquatable<IntVec2>
{
    public readonly int x;
    public readonly int y;

    public IntVec2(int x, int y)
    {
        this.x = x;
        this.y = y;
    }

    public static IntVec2 Zero => new(0, 0);
    public static IntVec2 Left => new(-1, 0);
    public static IntVec2 Right => new(1, 0);
    public static IntVec2 Up => new(0, 1);
    public static IntVec2 Down => new(0, -1);

    public bool IsZero => x == 0 && y == 0;

    public bool Equals(IntVec2 other) => x == other.x && y == other.y;
    public override bool Equals(object? obj) => obj is IntVec2 other && Equals(other);
    public override int GetHashCode() => x ^ y;
    public override string ToString() => $"{x},{y}";

    public Vector3 ToVector3(float z) => new(x, y, z);
    public IntVec3 ToIntVec3(int z) => new(x, y, z);

    /// <summary>Right 0, up 1, left 2, down 3; -1 for no step and for a slanting one.</summary>
    public int ToDir4Index()
    {
        if (y == 0)
        {
            return x > 0 ? 0 : x < 0 ? 2 : -1;
        }

        return x != 0 ? -1 : y > 0 ? 1 : 3;
    }

    /// <summary>A random unit step for looks and idle play; the board's own rules never draw it.</summary>
    public static IntVec2 GetRandomDir() => LookRandom.Next(4) switch
    {
        0 => Left,
        1 => Right,
        2 => Up,
        _ => Down,
    };

    public int ManhattanDistance(IntVec2 other) => Abs(x - other.x) + Abs(y - other.y);

    public static IntVec2 operator +(IntVec2 a, IntVec2 b) => new(a.x + b.x, a.y + b.y);
    public static IntVec2 operator -(IntVec2 a, IntVec2 b) => new(a.x - b.x, a.y - b.y);
    public static IntVec2 operator *(IntVec2 a, int factor) => new(a.x * factor, a.y * factor);
    public static bool operator ==(IntVec2 a, IntVec2 b) => a.Equals(b);
    public static bool operator !=(IntVec2 a, IntVec2 b) => !a.Equals(b);

    public static implicit operator Vector2(IntVec2 value) => new(value.x, value.y);

    // Wraps around like every sum here; the library's own would throw.
    private static int Abs(int value) => value < 0 ? -value : value;
}
