using System.Collections;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>What a finished mission still owed when its event ended.</summary>
    [ArrivalStep(110)]
    public IEnumerator MicroEventEnd() => ClaimLeftOver(BundleSource.MicroMission, "TID_MICRO_EVENT_POPUP_TITLE", "micromission_after_ended");
}
