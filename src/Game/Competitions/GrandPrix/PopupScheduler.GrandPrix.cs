using System.Collections;
using System.Globalization;
using Plumora.Game.Competitions;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    [ArrivalStep(125)]
    public IEnumerator GrandPrixEnd() => ClaimOwed(BundleSource.GrandPrix, MicroMissionLogic.IE_ClaimRewardOnGrandPrixEnded);

    /// <summary>Each race is offered once; later its button leads there.</summary>
    [ArrivalStep(370)]
    public IEnumerator GrandPrixEvent()
    {
        if (MiniEventManager.Instance is not { IsMicroMissionRunning: true, MicroMissionLogic: { IsSocial: true, GrandPrixAvailable: true, GrandPrixJoined: false } logic })
            return Answer(false);
        string race = new DateTimeOffset(logic.GetGrandPrixEndTime()).ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
        if (GameProgress.Instance!.LastGrandPrixEndTime == race)
            return Answer(false);
        GameProgress.Instance.LastGrandPrixEndTime = race;
        return CoShowPopup(Popups.GetPopup<PopupStartGrandPrix>());
    }
}
