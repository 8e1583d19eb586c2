namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateMicroMissionProgress : OperationReport
    {
        public int microMissionIndex;
        public int count;

        public OperationUpdateMicroMissionProgress()
        {
        }

        public OperationUpdateMicroMissionProgress(int microMissionIndex, int count)
        {
            action = "UpdateMicroMissionProgress";
            this.microMissionIndex = microMissionIndex;
            this.count = count;
        }
    }
}
