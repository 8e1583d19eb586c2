using System.Collections;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>What its league has left.</summary>
    [ArrivalStep(115)]
    public IEnumerator SuperStreakEnd() => ClaimLeftOver(BundleSource.SuperStreakLeaderboard, "TID_SSLB_LB_NAME", "super_streak_leaderboard");
}
