using System.Collections;
using System.Globalization;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    [ArrivalStep(135)]
    public IEnumerator TreasureHuntEnd() => ClaimOwed(BundleSource.TreasureHunt, TreasureHuntLogic.IE_ClaimRewardOnTreasureHuntEnded);

    /// <summary>Once for each hunt.</summary>
    [ArrivalStep(390)]
    public IEnumerator TreasureHuntEvent()
    {
        if (TreasureHuntLogic.Running is not { } logic || GameProgress.Instance is not { } progress
            || logic.StartTime.ToString(CultureInfo.InvariantCulture) is var hunt && progress.LastTreasureHuntStartTime == hunt)
        {
            return Answer(false);
        }

        progress.LastTreasureHuntStartTime = hunt;
        return CoShowPopup(Popups.GetPopup<PopupTreasureHuntIntro>());
    }
}
