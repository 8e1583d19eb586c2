using System.Text.Json;
using Plumora.Engine;
using Plumora.Game;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend;

/// <summary>The server applies the game's own operations to its copy of a player, on threads that no game runs on.</summary>
public sealed class OperationsTests
{
    /// <summary>A device saved what it owned together with the operations that had led there.</summary>
    [Fact]
    public async Task Every_operation_of_a_device_comes_to_the_same_result_here()
    {
        var saved = JsonDocument.Parse(GameStage.ReadSaved("every-operation.json")).RootElement;
        var (player, other, results) = await Task.Run(() =>
        {
            Assert.Null(World.CurrentOrNone);
            var player = MakePlayer();
            var other = MakePlayer();
            var operations = Records.ReadList<Inventory.OperationBase>(saved.GetProperty("InventoryHistory").GetString()!)
                .Concat(Records.ReadList<Inventory.OperationBase>(saved.GetProperty("InventoryUpdateHistory").GetString()!)).ToList();
            foreach (var operation in operations)
                operation.Apply(player, false);
            return (player, other, operations.Select(operation => (operation.action, operation.Result)));
        }, TestContext.Current.CancellationToken);

        Assert.All(results, result => Assert.Equal(Inventory.OperationResult.Succeed, result.Result));
        Assert.Equal(Describe(Records.ReadList<InventoryItemBase>(saved.GetProperty("Inventory").GetString()!)), Describe(player.Items));
        Assert.Equal((13, 26, 6), (player.Events.Schedule[1].raidTokenInventory, player.Events.Schedule[5].TH_point, player.PeakLeague!.currentLevelIndex));
        Assert.Equal((10, 20, 4), (other.Events.Schedule[1].raidTokenInventory, other.Events.Schedule[5].TH_point, other.PeakLeague!.currentLevelIndex));
    }

    [Fact]
    public void A_new_player_can_spend_what_is_built_in_and_what_is_added()
    {
        var player = new PlayerRecords().EnsureStartItems();
        Assert.Equal((100, 3, 5), (player.First(ItemTypes.HardCoin)!.count, player.First(ItemTypes.BoosterHammer)!.count, player.First(ItemTypes.Life)!.count));
        var bare = new PlayerRecords();
        new Inventory.OperationAddItem(ItemTypes.HardCoin, null, 20).Apply(bare, false);
        var payment = new Inventory.OperationExtraTurns(10);
        payment.Apply(bare, false);
        Assert.Equal((Inventory.OperationResult.Succeed, 10), (payment.Result, bare.First(ItemTypes.HardCoin)!.count));
    }

    private static PlayerRecords MakePlayer()
    {
        var player = new PlayerRecords { LastLevelIndex = () => 12, Now = () => new DateTime(2026, 5, 1, 12, 0, 0, DateTimeKind.Utc) }.EnsureStartItems();
        var status = JsonSerializer.Deserialize<PlayerStatusResponse>(GameStage.ReadSaved("server-before.json"), Records.Plain)!;
        player.Bundles.AddRange(status.itemBundles);
        player.TakeOver(status);
        player.Quests.Add(new DiggerQuest { uniqueId = "dig", state = QuestState.Active, Objective = new DiggerObjective { count = 9 } });
        return player;
    }

    private static IEnumerable<string> Describe(IEnumerable<InventoryItemBase> items) => items.Where(item => item is not LivesInventoryItem)
        .Select(item => $"{item.itemType} {item.stringId} {item.instanceId} {item.count} {item.level} {(item as HatchlingInventoryItem)?.outfitId}");
}
