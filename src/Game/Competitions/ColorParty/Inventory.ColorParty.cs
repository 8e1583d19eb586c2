using Plumora.Game.Competitions;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateColorPartyProgress : OperationBase
    {
        public int point;

        public OperationUpdateColorPartyProgress()
        {
        }

        public OperationUpdateColorPartyProgress(int point)
        {
            action = "UpdateColorPartyProgress";
            this.point = point;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Events.Logic<ColorPartyLogic>() is not { } logic)
                return false;
            logic.UpdateColorPartyPoint(point);
            return true;
        }
    }
}
