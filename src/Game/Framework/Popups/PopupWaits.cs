using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class PopupWaits
{
    /// <summary>For a routine that goes on when the player has closed it. One that is gone, or never opened, is closed already.</summary>
    public static IWait UntilClosed(this PopupBase? popup) => Wait.Until(() => popup is not { IsAlive: true, IsClosed: false });
}
