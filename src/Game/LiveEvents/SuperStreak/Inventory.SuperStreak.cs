using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>The member's name is the server's; it holds the progress.</summary>
    public class OperationUpdateSuperStreakProgress : OperationBase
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

        /// <summary>One that is told after the event's end changes nothing any more, and is done with.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Events.Logic<SuperStreakLogic>() is { } logic)
            {
                logic.SetCurrentStreak(levelIndex);
                logic.SetHighestStreak(levelIndex);
            }

            return true;
        }
    }
}
