using System.Collections;
using System.Globalization;
using Plumora.Game.Competitions;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    [ArrivalStep(130)]
    public IEnumerator ColorPartyEnd() => ClaimOwed(BundleSource.ColorParty, ColorPartyLogic.IE_ClaimRewardOnColorPartyEnded);

    /// <summary>Each party invites once; later its button leads there.</summary>
    [ArrivalStep(380)]
    public IEnumerator ColorPartyEvent()
    {
        if (MiniEventManager.Instance is not { IsColorPartyRunning: true, ColorPartyLogic: { CompetitionJoined: false } logic })
            return Answer(false);
        string party = logic.StartTime.ToString(CultureInfo.InvariantCulture);
        if (GameProgress.Instance!.LastColorPartyStartTime == party)
            return Answer(false);
        GameProgress.Instance.LastColorPartyStartTime = party;
        return CoShowPopup(Popups.GetPopup<PopupColorParty>());
    }
}
