namespace Plumora.Engine;

/// <summary>
/// Lifts an object and all below it to a named drawing layer and an order within it. Without one above, objects of the world
/// are drawn on "Default" at order 0. Removing or disabling it puts the subtree back.
/// </summary>
public sealed class DrawLayer : Component
{
    /// <summary>From behind to the front.</summary>
    public static readonly string[] Names =
        ["Background", "Ground", "Default", "Pieces", "Effects", "Overlay", "Interface", "Popups", "Transition", "Top"];

    public string Layer { get; set; } = "Default";
    public int Order { get; set; }

    /// <summary>Place in <see cref="Names"/>; an unknown layer is the one at the back.</summary>
    internal int Index => Math.Max(0, Array.IndexOf(Names, Layer));
}
