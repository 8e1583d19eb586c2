using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class TreasureHuntTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateTreasureHuntRoadProgress UpdateTreasureHuntRoadProgress index
        OperationUpdateTreasureHuntPoint UpdateTreasureHuntPoint point
        OperationUpdateTreasureHuntStreak UpdateTreasureHuntStreak progress
        OperationAddRewardToTreasureHuntChest AddRewardToTreasureHuntChest count,itemType,stringId
        OperationAddOutfitToTreasureHuntChest AddOutfitToTreasureHuntChest duplication,outfitArea,outfitRarity
        """);
}
