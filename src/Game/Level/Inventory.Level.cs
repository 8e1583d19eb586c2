using Plumora.Game.Competitions;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    /// <summary>Applies an operation and answers whether it could be done: for most, whether it could be paid for.</summary>
    public bool Succeeds(OperationBase operation, bool showImmediate = true)
    {
        ApplyOperation(operation, showImmediate);
        return operation.Result == OperationResult.Succeed;
    }

    /// <summary>The result of a level.</summary>
    public class OperationLevel : OperationBase
    {
        public bool isComplete;
        public int levelIndex;
        public int collectedCount;
        public int campaignTokenCount;
        public string? questId;
        public string? campaignId;
        public int collectEventTokens;
        public int peakLevelIndex;
        public EventScore[] eventScores = [];

        public OperationLevel()
        {
        }

        public OperationLevel(bool isComplete, int levelIndex, int collectedCount, int campaignTokenCount, string? questId, string? campaignId,
            int collectEventTokens, int peakTokens)
        {
            action = "level";
            this.isComplete = isComplete;
            this.levelIndex = levelIndex;
            this.collectedCount = collectedCount;
            this.campaignTokenCount = campaignTokenCount;
            this.questId = questId;
            this.campaignId = campaignId;
            this.collectEventTokens = collectEventTokens;
            peakLevelIndex = peakTokens + (PeakLeagueManager.Instance?.Progress ?? -1);
            if (peakTokens >= 1)
                eventScores = [new EventScore { eventId = PeakLeagueManager.Instance?.GetLeagueId() ?? "", score = peakTokens }];
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            player.AddCount(player.EnsureConsumableItem(ItemTypes.BirdCoin, 0), collectedCount, show);
            // Tokens of a campaign that has no item yet come with the server's next answer.
            if (campaignTokenCount > 0 && player.First(ItemTypes.CampaignToken, campaignId) is { } tokens)
                player.AddCount(tokens, campaignTokenCount, show);
            foreach (var score in eventScores)
            {
                if (player.PeakLeague is { } league && score.eventId == league.id)
                    league.currentLevelIndex += score.score;
            }

            return true;
        }
    }

    public class OperationGenerateReliefThreshold : OperationReport
    {
        public string? levelType;
        public int threshold;

        public OperationGenerateReliefThreshold()
        {
        }

        public OperationGenerateReliefThreshold(string levelType, int threshold)
        {
            action = "GenerateReliefThresholdOperation";
            this.levelType = levelType;
            this.threshold = threshold;
        }
    }

    public class OperationUpdateLevelPassrate : OperationReport
    {
        public int levelIndex;
        public int passRate;

        public OperationUpdateLevelPassrate()
        {
        }

        public OperationUpdateLevelPassrate(int levelIndex, int passRate)
        {
            action = "UpdateLevelPassrateOperation";
            this.levelIndex = levelIndex;
            this.passRate = passRate;
        }
    }
}
