using srv;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>Like the next one, it is done with when it is told after the dive's end.</summary>
    public class OperationUpdateDiveProgress : OperationBase
    {
        public int diveLevelIndex;

        /// <summary>Of the dive that the level belonged to. Older games name none.</summary>
        public long diveStart;

        public OperationUpdateDiveProgress()
        {
        }

        public OperationUpdateDiveProgress(int diveLevelIndex, long diveStart)
        {
            action = "UpdateDiveProgress";
            (this.diveLevelIndex, this.diveStart) = (diveLevelIndex, diveStart);
        }

        /// <summary>Each win leads one level on, and nothing leads back.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            if (FindDive(player, diveStart) is { IsClearAll: false } dive && diveLevelIndex == dive.progress + 1)
                dive.UnlockNextLevel();
            return true;
        }
    }

    public class OperationResetLastHatchlingLevelAttempts : OperationBase
    {
        public int diveLastLevelAttempt;
        public long diveStart;

        public OperationResetLastHatchlingLevelAttempts()
        {
        }

        public OperationResetLastHatchlingLevelAttempts(int diveLastLevelAttempt, long diveStart)
        {
            action = "UpdateDiveLevelAttempt";
            (this.diveLastLevelAttempt, this.diveStart) = (diveLastLevelAttempt, diveStart);
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            FindDive(player, diveStart)?.lastLevelAttempt = Math.Max(diveLastLevelAttempt, 0);
            return true;
        }
    }

    /// <summary>None when another dive has begun since.</summary>
    private static HatchlingDiveData? FindDive(PlayerRecords player, long start) => player.Dive is { } dive && (start == 0 || start == dive.startTime) ? dive : null;
}
