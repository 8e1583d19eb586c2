using System.Numerics;

namespace Plumora.Game.Island;

/// <summary>Something that lies in a room for hatchlings to pick up. Its object carries the tag "IslandCollectable".</summary>
public interface IIslandCollectable
{
    bool IsCollected { get; }

    void Collect();

    bool CanBeCollected { get; }

    /// <summary>Where a hatchling stands to collect it, beside the thing's own place.</summary>
    Vector3 TargetOffset { get; }

    /// <summary>What a hatchling does while it collects it, or none.</summary>
    string? CollectAnimation { get; }

    /// <summary>Lies still while it is collected.</summary>
    void Stop();
}

/// <summary>Told of what a hatchling has run into; its components may answer.</summary>
public interface ICollectsIslandItems
{
    void OnCollectIslandItem(IIslandCollectable item);
}
