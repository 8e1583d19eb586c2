using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    [ArrivalStep(350, RestHours = 24)]
    public IEnumerator DreamEvent()
    {
        if (DreamLogic.Running is not { CanEnter: true }
            || MiniEventManager.Instance!.GetMiniEventTypeStatus(QuestConfig.MiniEventType.Tower) != MiniEventManager.MiniEventStatus.ReadyToActivate
            || Popups.GetPopup<PopupDreamIntro>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        popup.Open();
        yield return popup.UntilClosed();
        yield return true;
    }
}
