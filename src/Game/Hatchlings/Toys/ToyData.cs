namespace Plumora.Game.Hatchlings;

/// <summary>What a room's file says of a toy.</summary>
public sealed class ToyData
{
    /// <summary>One of <see cref="ToyMaker.Kinds"/>.</summary>
    public string Kind { get; set; } = "";

    /// <summary>Other colours for its drawing, such as "F2D38A,E86A5A".</summary>
    public string Dyes { get; set; } = "";

    /// <summary>What a hatchling does that uses it or sits on it; without one, what suits the kind.</summary>
    public string? Animation { get; set; }

    /// <summary>How often it does that.</summary>
    public int Loops { get; set; } = 2;

    /// <summary>The picture of this name in these colours.</summary>
    public string Art(string name) => "toys/" + name + (Dyes.Length > 0 ? "@" + Dyes : "");
}
