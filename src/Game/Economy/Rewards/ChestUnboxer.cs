using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Presents rewards as they come out of their chest.</summary>
public sealed class ChestUnboxer : Component, IPopupCompanion
{
    public static Template Template { get; } =
        new("ChestUnboxer", unboxer => unboxer.Fill().Add<ChestUnboxer>(), isRect: true);

    /// <summary>The chest is just opening; the back key has to wait.</summary>
    public bool IsOpening { get; set; }

    public void Cleanup() => IsOpening = false;

    bool IPopupCompanion.HoldsBackKey => IsOpening;

    void IPopupCompanion.OnAllPopupsClosing() => Cleanup();
}
