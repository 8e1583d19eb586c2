namespace Plumora.Engine;

/// <summary>Shows what is below only inside this object's rectangle (turned rectangles clip to their upright outline).</summary>
public sealed class Clip : Component;
