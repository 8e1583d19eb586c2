using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>
/// Levels lead back to the map on which they were begun, and quests to their campaign's screen. The player is home only when that has closed.
/// </summary>
public sealed partial class IslandEntryEvents
{
    /// <summary>What waits for the player comes then, an ended race as well as an ended league.</summary>
    private static IEnumerator CoArriveBehindMap()
    {
        // The news after a start begin the arrival anew by themselves.
        if (GameManager.Instance is { HasCameFromStartScreen: true } || GameProgress.Instance!.LastLevelIndex < LevelsBeforeSchedule)
            yield break;
        var popups = PopupManager.Instance!;
        // Also while one slides out: it may open the next.
        while (popups.IsAnyPopupOpen || popups.IsAnyPopupOpening || popups.IsGlobalInputBlocked)
            yield return null;
        popups.PopupScheduler.Reset();
        yield return popups.PopupScheduler.InvokeSchedule();
    }
}
