using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateGrandPrixPoint : OperationBase
    {
        public int point;

        public OperationUpdateGrandPrixPoint()
        {
        }

        public OperationUpdateGrandPrixPoint(int point)
        {
            action = "UpdateGrandPrixPoint";
            this.point = point;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Events.Logic<MicroMissionLogic>() is not { } logic)
                return false;
            logic.UpdateGrandPrixPoint(point);
            return true;
        }
    }
}
