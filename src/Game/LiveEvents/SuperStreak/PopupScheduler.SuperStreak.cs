using System.Collections;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    public IEnumerator SuperStreakEnd() => ClaimOwed(BundleSource.SuperStreakLeaderboard, SuperStreakLogic.IE_ClaimRewardOnEventEnded);
}
