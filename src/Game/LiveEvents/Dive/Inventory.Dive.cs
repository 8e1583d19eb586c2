namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateDiveProgress : OperationReport
    {
        public int diveLevelIndex;

        public OperationUpdateDiveProgress()
        {
        }

        public OperationUpdateDiveProgress(int diveLevelIndex)
        {
            action = "UpdateDiveProgress";
            this.diveLevelIndex = diveLevelIndex;
        }
    }

    public class OperationResetLastHatchlingLevelAttempts : OperationReport
    {
        public int diveLastLevelAttempt;

        public OperationResetLastHatchlingLevelAttempts()
        {
        }

        public OperationResetLastHatchlingLevelAttempts(int diveLastLevelAttempt)
        {
            action = "UpdateDiveLevelAttempt";
            this.diveLastLevelAttempt = diveLastLevelAttempt;
        }
    }
}
