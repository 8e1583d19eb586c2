using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>The other carts are on their way to the start.</summary>
public sealed class PopupGrandPrixQueueWait : PopupQueueWait
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGrandPrixQueueWait>(static popup => popup.Dress("TID_SME_GP_TITLE"));
}
