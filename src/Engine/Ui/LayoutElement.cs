namespace Plumora.Engine;

/// <summary>How an object takes part in the row, column or grid above it.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>Stands where it was put, as if the layout weren't there.</summary>
    public bool Ignored { get; set; }

    /// <summary>Its share of the room that is left along the line; 0 keeps its own size.</summary>
    public float Share { get; set; }
}
