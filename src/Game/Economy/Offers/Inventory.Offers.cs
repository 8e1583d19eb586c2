namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationStepUpOfferProgress : OperationReport
    {
        public int levelIndex;
        public string? stepUpOfferId;

        public OperationStepUpOfferProgress()
        {
        }

        public OperationStepUpOfferProgress(string stepUpOfferId, int levelIndex)
        {
            action = "StepUpOfferProgress";
            this.stepUpOfferId = stepUpOfferId;
            this.levelIndex = levelIndex;
        }
    }
}
