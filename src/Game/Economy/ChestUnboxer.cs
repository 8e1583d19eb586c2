using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>Presents rewards as they come out of their chest.</summary>
public sealed class ChestUnboxer : Component
{
    public static Template Template { get; } =
        new("ChestUnboxer", unboxer => unboxer.Fill().Add<ChestUnboxer>(), isRect: true);

    /// <summary>The chest is just opening; the back key has to wait.</summary>
    public bool IsOpening { get; set; }

    public void Cleanup() => IsOpening = false;
}
