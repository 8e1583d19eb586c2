using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class SuperStreakLogic
{
    /// <summary>What the league of an ended streak has left.</summary>
    public static IEnumerator IE_ClaimRewardOnEventEnded() =>
        BundleClaims.CoClaimLeftOver(BundleSource.SuperStreakLeaderboard, "TID_SSLB_LB_NAME", "super_streak_leaderboard");
}
