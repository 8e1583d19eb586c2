using Plumora.Game.Player;

namespace Plumora.Backend;

/// <summary>The server applies the game's own operations to its copy of a player, on threads that no game runs on.</summary>
public sealed class OperationsTests
{
    [Fact]
    public async Task Operations_change_a_player_without_a_game()
    {
        var items = new ItemList();
        items.EnsureConsumableItem(Inventory.ItemTypes.HardCoin, 100);
        await Task.Run(() =>
        {
            new Inventory.OperationAddItem(Inventory.ItemTypes.HardCoin, null, 20).Apply(items, true);
            new Inventory.OperationExtraTurns(10).Apply(items, true);
        }, TestContext.Current.CancellationToken);
        Assert.Equal(110, items.First(Inventory.ItemTypes.HardCoin)!.count);
    }
}
