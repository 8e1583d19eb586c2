using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>The other guests are on their way.</summary>
public sealed class PopupColorPartyQueueWait : PopupQueueWait
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorPartyQueueWait>(static popup => popup.Dress("TID_CP_TITLE"));
}
