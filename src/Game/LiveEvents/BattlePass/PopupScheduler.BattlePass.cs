using System.Collections;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>What the last season's pass still held.</summary>
    public IEnumerator BattlePassEnd()
    {
        if (!Inventory.Instance!.HasUnclaimedBundlesOfType(BundleSource.BattlePass))
        {
            yield return false;
            yield break;
        }

        yield return BattlePassLogic.IE_ClaimRewardOnEventEnded();
        yield return true;
    }
}
