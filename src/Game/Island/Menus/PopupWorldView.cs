using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>All rooms of the island, the newest on top.</summary>
public sealed partial class PopupWorldView : PopupBase
{
    /// <summary>Set before it opens: it shows how the newest room opens, and closes by itself.</summary>
    public bool ScrollUnlock { get; set; }
}
