using System.Collections;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>A bingo in teams is over.</summary>
    [ArrivalStep(120)]
    public IEnumerator SocialBingoEnd() => ClaimOwed(BundleSource.SocialBingoLeaderboard, BingoLogic.IE_ClaimRewardOnEventEnded);
}
