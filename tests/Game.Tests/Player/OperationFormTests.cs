using System.Text.Json;

namespace Plumora.Game.Player;

/// <summary>Stored logs and the game's server know every operation by these names.</summary>
public sealed class OperationFormTests
{
    private const string Agreed = """
        OperationTutorial tutorial coins,hardCoins,tutorialId
        OperationPurchase purchase coins,data,hardCoins
        OperationDig Dig cellDig,questId
        OperationContinueDream AdvanceTowerFortune towerAdsWatched,towerOutcome,towerSessionId
        OperationDebug debug coins,hardCoins
        OperationCraftingDebug debug linear,season
        OperationClaimBundle ClaimBundle bundleId
        OperationUpdateItem update itemToUpdate
        OperationAddHatchling addHatchling hatchlingId,itemVersion,reward
        OperationBuy buy coinsType,count,itemToBuy,pricePerUnit
        OperationSell sell coinsType,count,itemToSell,pricePerUnit
        OperationAddItem addItem count,itemType,stringId
        OperationWithdrawMoney withdrawMoney count,itemType
        OperationVideoReward videoreward videoRewardId
        OperationRefillLives refillLives hardCoins
        OperationGetLifeWithAds getLife
        OperationExtraTurns extraTurns hardCoins
        OperationUse use count,itemToUse
        OperationLevel level campaignId,campaignTokenCount,collectEventTokens,collectedCount,eventScores,isComplete,levelIndex,peakLevelIndex,questId
        OperationUpdateSuperStreakProgress SuperStreakProgress levelIndex
        OperationUpdateGlintGeneratorStreak UpdateGlintGeneratorStreak levelIndex
        OperationGenerateReliefThreshold GenerateReliefThresholdOperation levelType,threshold
        OperationUpdateLevelPassrate UpdateLevelPassrateOperation levelIndex,passRate
        OperationUpdateRaidProgress UpdateRaidProgress isRepeatRoad,levelIndex
        OperationUpdatePiggyBankProgress UpdatePiggyBankProgress progress
        OperationUpdateRaidToken UpdateRaidToken tokenAmount
        OperationUpdateDiveProgress UpdateDiveProgress diveLevelIndex
        OperationResetLastHatchlingLevelAttempts UpdateDiveLevelAttempt diveLastLevelAttempt
        OperationUpdateBattlePassProgress UpdateBattlePassProgress
        OperationUpdateMicroMissionProgress UpdateMicroMissionProgress count,microMissionIndex
        OperationUpdateGrandPrixPoint UpdateGrandPrixPoint point
        OperationUpdateColorPartyProgress UpdateColorPartyProgress point
        OperationUpdateTreasureHuntRoadProgress UpdateTreasureHuntRoadProgress index
        OperationUpdateTreasureHuntPoint UpdateTreasureHuntPoint point
        OperationAddRewardToTreasureHuntChest AddRewardToTreasureHuntChest count,itemType,stringId
        OperationAddOutfitToTreasureHuntChest AddOutfitToTreasureHuntChest duplication,outfitArea,outfitRarity
        OperationUpdateTreasureHuntStreak UpdateTreasureHuntStreak progress
        OperationStepUpOfferProgress StepUpOfferProgress levelIndex,stepUpOfferId
        """;

    [Fact]
    public void Every_operation_keeps_its_wire_name_and_members()
    {
        using var device = new GameStage().Start();
        var operations = typeof(Inventory).GetNestedTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Inventory.OperationBase)));
        Assert.Equal(Agreed.Split('\n').Order(StringComparer.Ordinal), operations.Select(Describe).Order(StringComparer.Ordinal));
    }

    /// <summary>The game's server reads requests on threads that no game runs on.</summary>
    [Fact]
    public void Operations_can_be_read_without_a_game()
    {
        List<Inventory.OperationBase> read = [];
        Exception? fault = null;
        var thread = new Thread(() => fault = Record.Exception(() =>
            read = Records.ReadList<Inventory.OperationBase>(Records.WriteList<Inventory.OperationBase>([new Inventory.OperationExtraTurns(3)]))));
        thread.Start();
        thread.Join();
        Assert.Null(fault);
        Assert.IsType<Inventory.OperationExtraTurns>(Assert.Single(read));
    }

    private static string Describe(Type type)
    {
        var maker = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length)!;
        var made = (Inventory.OperationBase)maker.Invoke([.. maker.GetParameters().Select(argument => Sample(argument.ParameterType))]);
        string text = JsonSerializer.Serialize(made, Records.Hinted);
        var stored = JsonDocument.Parse(text).RootElement;
        Assert.Equal($"Inventory+{type.Name}, Plumora", stored.EnumerateObject().First().Value.GetString());
        Assert.IsType(type, Records.Read<Inventory.OperationBase>(stored));
        string[] common = ["__type", "opId", "action", "description"];
        string members = string.Join(',', stored.EnumerateObject().Select(member => member.Name).Where(name => !common.Contains(name)).Order(StringComparer.Ordinal));
        return $"{type.Name} {stored.GetProperty("action").GetString()} {members}".TrimEnd();
    }

    private static object? Sample(Type type) =>
        type == typeof(InventoryItemBase) ? Inventory.NewOutfitItem("o") : type.IsValueType ? Activator.CreateInstance(type) : null;
}
