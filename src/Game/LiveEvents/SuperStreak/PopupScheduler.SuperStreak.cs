using System.Collections;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    public IEnumerator SuperStreakEnd()
    {
        if (!Inventory.Instance!.HasUnclaimedBundlesOfType(BundleSource.SuperStreakLeaderboard))
        {
            yield return false;
            yield break;
        }

        yield return SuperStreakLogic.IE_ClaimRewardOnEventEnded();
        yield return true;
    }
}
