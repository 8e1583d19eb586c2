using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    private const string KeyBingoLesson = "BingoLessonStart";

    /// <summary>
    /// The card's lesson, once for each event: one that was washed clean looks new again. It ends with the first shell, so the player
    /// needs one.
    /// </summary>
    [ArrivalStep(330, RestHours = 24)]
    public IEnumerator BingoEvent()
    {
        if (!Hatch.IsOnline || MiniEventManager.Instance is not { BingoLogic: { } logic } events
            || events.GetMiniEventTypeStatus(QuestConfig.MiniEventType.Bingo) != MiniEventManager.MiniEventStatus.ReadyToActivate
            || BingoLogic.TokenCount == 0 || UserPrefs.Instance is not { } prefs || prefs.GetLong(KeyBingoLesson) == logic.StartTime
            || Popups.GetPopup<PopupMiniEventBingo>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        prefs.SetLong(KeyBingoLesson, logic.StartTime);
        popup.Open(PopupMiniEventBingo.Host, PopupMiniEventBingo.HostsOwnOutfit, showTutorial: true);
        yield return popup.UntilClosed();
        yield return true;
    }
}
