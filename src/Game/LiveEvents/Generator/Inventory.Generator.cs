using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>The member's name is the server's; it holds the streak.</summary>
    public class OperationUpdateGlintGeneratorStreak : OperationBase
    {
        public int levelIndex;

        public OperationUpdateGlintGeneratorStreak()
        {
        }

        public OperationUpdateGlintGeneratorStreak(int streak)
        {
            action = "UpdateGlintGeneratorStreak";
            levelIndex = streak;
        }

        /// <summary>One that is told after the event's end changes nothing any more, and is done with.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            player.Events.Logic<GlintGeneratorLogic>()?.SetCurrentStreak(levelIndex);
            return true;
        }
    }
}
