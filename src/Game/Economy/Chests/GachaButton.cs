using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>Opens the chests, and counts the keys for them.</summary>
public sealed partial class GachaButton : Component
{
    /// <summary>While set, its number waits for a key that still flies.</summary>
    public bool CounterUpdateSuspended { get; set; }
}
