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
}
