using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationContinueDream : OperationBase
    {
        public string? towerSessionId;
        public int towerOutcome;
        public int towerAdsWatched;

        public OperationContinueDream()
        {
        }

        public OperationContinueDream(string towerSessionId, int towerOutcome, int towerAdsWatched)
        {
            action = "AdvanceTowerFortune";
            this.towerSessionId = towerSessionId;
            this.towerOutcome = towerOutcome;
            this.towerAdsWatched = towerAdsWatched;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Events.Logic<DreamLogic>() is not { } logic || logic.GetCurrentSession() is not { } session || session.id != towerSessionId)
                return false;
            if (logic.GetCurrentOutcome()?.mainReward is { } reward)
                session.rewards.Add(reward);
            session.outcome = towerOutcome;
            session.adsWatched = towerAdsWatched;
            return true;
        }
    }
}
