using Plumora.Game.Player;

namespace Plumora.Game.App;

public sealed class AutomaticInvitationsTests : IDisposable
{
    private readonly GameStage m_device = new GameStage().Start();

    public void Dispose() => m_device.Dispose();

    [Fact]
    public void Whoever_was_earned_long_ago_moves_in_dressed_and_with_a_gift()
    {
        int keys = m_device.Inventory.GetGachaTokens(Inventory.ItemTypes.GachaToken);
        AutomaticInvitations.Run(6);
        AutomaticInvitations.Run(6);
        Assert.Equal(["ch1_h1_pip ch1_h1_outfit1", "ch1_h2_dotty ch1_h2_outfit1"], m_device.Inventory.GetHatchlingItems().Select(item => item.stringId + " " + item.outfitId));
        Assert.Equal(keys + 2, m_device.Inventory.GetGachaTokens(Inventory.ItemTypes.GachaToken));
        Assert.Equal(["ch1_h1_outfit1", "ch1_h2_outfit1"], m_device.Inventory.OpUpdateHistory.Select(change => (change.itemToUpdate as HatchlingInventoryItem)?.outfitId));
    }

    [Fact]
    public void A_first_outfit_that_was_never_chosen_comes_at_the_next_start()
    {
        m_device.Inventory.ApplyOperation(new Inventory.OperationAddHatchling("ch1_h1_pip", null, isNew: true));
        m_device.Inventory.ApplyOperation(new Inventory.OperationAddHatchling("ch1_h2_dotty", null, isNew: true));
        m_device.Inventory.ApplyOperation(new Inventory.OperationBuy(Inventory.NewOutfitItem("ch1_h2_outfit2"), 0, 1, Inventory.ItemTypes.BirdCoin));
        AutomaticInvitations.Run(6);
        Assert.Equal(["ch1_h1_outfit1", "ch1_h2_outfit2"], m_device.Inventory.GetOutfitItems().Select(item => item.stringId).Order());
    }
}
