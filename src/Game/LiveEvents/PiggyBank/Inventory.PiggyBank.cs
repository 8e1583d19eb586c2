using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdatePiggyBankProgress : OperationBase
    {
        public int progress;

        public OperationUpdatePiggyBankProgress()
        {
        }

        public OperationUpdatePiggyBankProgress(int progress)
        {
            action = "UpdatePiggyBankProgress";
            this.progress = progress;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Events.Logic<PiggyBankLogic>() is not { } logic)
                return false;
            logic.UpdatePiggyBankProgress(progress);
            return true;
        }
    }
}
