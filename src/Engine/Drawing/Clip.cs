namespace Plumora.Engine;

/// <summary>Shows what is below only inside this object's rectangle (turned rectangles clip to their upright outline).</summary>
public sealed class Clip : Component;

/// <summary>Stretches its rectangle over the whole window instead of the game area, for dimmed backgrounds and scenery.</summary>
public sealed class CoverWindow : Component;
