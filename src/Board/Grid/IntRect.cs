namespace Plumora.Board;

/// <summary>A block of cells, given by two corners that nothing puts in order.</summary>
public readonly struct IntRect : IEquatable<IntRect>
{
    public readonly int x1;
    public readonly int y1;
    public readonly int x2;
    public readonly int y2;

    public IntRect(int x1, int y1, int x2, int y2)
    {
        this.x1 = x1;
        this.y1 = y1;
        this.x2 = x2;
        this.y2 = y2;
    }

    /// <summary>Of two middle columns the lower one, of two middle rows the upper one.</summary>
    public IntVec2 Center => new(x1 + (x2 - x1) / 2, y2 + (y1 - y2) / 2);

    public bool Equals(IntRect other) => x1 == other.x1 && y1 == other.y1 && x2 == other.x2 && y2 == other.y2;
    public override bool Equals(object? obj) => obj is IntRect other && Equals(other);
    public override int GetHashCode() => x1 ^ y1 ^ x2 ^ y2;
    public override string ToString() => $"{x1},{y1},{x2},{y2}";
}
