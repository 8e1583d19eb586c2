using Plumora.Game.Player;

namespace Plumora.Game.Level;

public sealed class LevelResultTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationLevel level campaignId,campaignTokenCount,collectEventTokens,collectedCount,eventScores,isComplete,levelIndex,peakLevelIndex,questId
        OperationGenerateReliefThreshold GenerateReliefThresholdOperation levelType,threshold
        OperationUpdateLevelPassrate UpdateLevelPassrateOperation levelIndex,passRate
        """);
}
