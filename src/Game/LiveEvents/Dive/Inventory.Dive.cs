namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>Like the next one, it is done with when it is told after the dive's end.</summary>
    public class OperationUpdateDiveProgress : OperationBase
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

        /// <summary>Each win leads one level on, and nothing leads back.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Dive is { IsClearAll: false } dive && diveLevelIndex == dive.progress + 1)
                dive.UnlockNextLevel();
            return true;
        }
    }

    public class OperationResetLastHatchlingLevelAttempts : OperationBase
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

        protected override bool Run(PlayerRecords player, bool show)
        {
            player.Dive?.lastLevelAttempt = Math.Max(diveLastLevelAttempt, 0);
            return true;
        }
    }
}
