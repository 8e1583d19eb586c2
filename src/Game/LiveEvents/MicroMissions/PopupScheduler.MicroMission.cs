using System.Collections;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>What a finished mission still owed when its event ended.</summary>
    public IEnumerator MicroEventEnd() => ClaimOwed(BundleSource.MicroMission, MicroMissionLogic.IE_ClaimRewardOnEventEnded);
}
