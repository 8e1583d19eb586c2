using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>The first bingo is there, the team isn't yet.</summary>
public sealed class PopupSocialBingoQueueWait : PopupQueueWait
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSocialBingoQueueWait>(static popup => popup.Dress("TID_SB_TITLE"));
}
