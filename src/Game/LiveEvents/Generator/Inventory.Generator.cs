namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>The member's name is the server's; it holds the streak.</summary>
    public class OperationUpdateGlintGeneratorStreak : OperationReport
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
    }
}
