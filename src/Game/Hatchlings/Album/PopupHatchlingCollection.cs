using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>The album of all hatchlings, a page for each room.</summary>
public sealed partial class PopupHatchlingCollection : PopupBase
{
    /// <summary>Something is being made, paid or granted; cards wait.</summary>
    public bool ActionInProgress { get; set; }

    /// <summary>Opens at a hatchling, at a room, or where something is new.</summary>
    public void Open(string? hatchlingId, string? roomId)
    {
    }
}
