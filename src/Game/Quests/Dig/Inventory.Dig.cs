using Plumora.Game.Quests;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationDig : OperationBase
    {
        public int cellDig;
        public string? questId;

        public OperationDig()
        {
        }

        public OperationDig(int cellDig, string questId)
        {
            action = "Dig";
            this.cellDig = cellDig;
            this.questId = questId;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.GetActiveCompleteLevelsQuest() is not DiggerQuest { DiggerObjective: var objective } quest || quest.uniqueId != questId
                || cellDig < 0 || cellDig >= objective.count)
            {
                return false;
            }

            objective.DigHole(cellDig);
            return true;
        }
    }
}
