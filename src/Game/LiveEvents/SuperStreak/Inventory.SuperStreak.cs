namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>The member's name is the server's; it holds the progress.</summary>
    public class OperationUpdateSuperStreakProgress : OperationReport
    {
        public int levelIndex;

        public OperationUpdateSuperStreakProgress()
        {
        }

        public OperationUpdateSuperStreakProgress(int progress)
        {
            action = "SuperStreakProgress";
            levelIndex = progress;
        }
    }
}
