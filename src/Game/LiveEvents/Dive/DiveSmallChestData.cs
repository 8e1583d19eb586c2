namespace Plumora.Game.LiveEvents;

/// <summary>A small chest on the way through the hatchling dive.</summary>
public sealed record DiveSmallChestData(int levelIndex, bool claimed);
