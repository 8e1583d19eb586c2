/*
 * Picks at most one streak popup when the player arrives on the island, waits until it is closed,
 * and ends by yielding whether one was shown. The explanation goes first; the list of steps has to
 * wait for a later arrival.
 */
using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>What a streak is, once in each event; later, where the configuration wants it, each step that was gained.</summary>
    [ArrivalStep(360)]
    public IEnumerator StreakEvent()
    {
        PopupBase? popup = null;
        if (StreakLogic.Running is { } logic)
        {
            if (!logic.IsPopupShown)
            {
                // Set before opening, so it holds however the popup is left.
                logic.IsPopupShown = true;
                popup = Popups.GetPopup<PopupStreakInfo>();
            }
            else if (GameConfig.MiniEventForceOpen && GameManager.Instance is { HasCameFromLevel: true } && logic.LastStreak < logic.CurrentStreak)
            {
                popup = Popups.GetPopup<PopupMiniEventStreak>();
            }
        }

        // Also reached when GetPopup returned nothing.
        if (popup == null)
        {
            yield return false;
            yield break;
        }

        popup.Open();
        yield return popup.UntilClosed();
        yield return true;
    }
}
