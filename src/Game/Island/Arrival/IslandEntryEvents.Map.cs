using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>From a level back to the map on which it was begun. The player is home only when that has closed.</summary>
public sealed partial class IslandEntryEvents
{
    /// <summary>What the level has brought was shown on the map. What waits for the player comes now.</summary>
    private static IEnumerator CoArriveBehindMap()
    {
        var popups = PopupManager.Instance!;
        if (GameManager.Instance is not { HasCameFromLevel: true } || GameProgress.Instance!.LastLevelIndex < LevelsBeforeSchedule)
            yield break;
        // Also while one slides out: it may open the next.
        while (popups.IsAnyPopupOpen || popups.IsAnyPopupOpening || popups.IsGlobalInputBlocked)
            yield return null;
        popups.PopupScheduler.Reset();
        yield return popups.PopupScheduler.InvokeSchedule();
    }
}
