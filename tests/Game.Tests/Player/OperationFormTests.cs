namespace Plumora.Game.Player;

/// <summary>The operations of features are named beside the tests of those.</summary>
public sealed class OperationFormTests
{
    [Fact]
    public void Operations_on_belongings_keep_their_form() => OperationForm.AssertAgreed("""
        OperationTutorial tutorial coins,hardCoins,tutorialId
        OperationPurchase purchase coins,data,hardCoins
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
        """);

    [Fact]
    public void Every_operation_is_stored_and_read_as_itself() => Assert.All(OperationForm.All, type => OperationForm.Describe(type));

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
}
