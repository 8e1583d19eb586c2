using Plumora.Game.App;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.Debug;

public sealed class SimulationTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start("--cheats");
    private readonly DebugPanel m_panel;

    public SimulationTests() => m_panel = m_stage.OpenPanel();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Each_simulated_win_is_booked_for_its_own_level_and_invites_who_would_have_come()
    {
        int before = m_stage.Inventory.GetBirdCoins();
        m_panel.Click("FTUE");
        m_panel.Write("Simulate level progress", "43");
        Assert.Equal((43, false), (m_stage.Progress.LastLevelIndex, m_panel.Visible));
        var wins = m_stage.Inventory.OpHistory.OfType<Inventory.OperationLevel>().ToArray();
        Assert.Equal(Enumerable.Range(0, 43), wins.Select(static win => win.levelIndex));
        Assert.True(m_stage.Inventory.GetBirdCoins() > before);
        Assert.Equal(3, m_stage.Progress.GetLastVisitedRoomIndex());
        // Of the last room only those from before the level.
        Assert.Equal(
            ["ch4_h1_drift"], m_stage.Inventory.GetHatchlingItems().Select(static item => item.stringId).Where(static id => id!.StartsWith("ch4", StringComparison.Ordinal)));
        Assert.Equal(GameConfig.RoomConfigs!.Take(3).Sum(static room => room.roomHatchlings!.Length) + 1, m_stage.Inventory.GetHatchlingCount());
        Assert.Empty(m_stage.Errors);
    }

    [Theory]
    [InlineData(-3, 0)]
    [InlineData(1_000_000, -1)]
    public void A_level_that_does_not_exist_counts_as_the_nearest(int wanted, int reached)
    {
        m_panel.SimulatePlayUntilLevel(wanted);
        Assert.Equal(reached < 0 ? GameManager.Instance!.LevelsCount - 1 : reached, m_stage.Progress.LastLevelIndex);
        Assert.Equal(reached != 0, StartScreen.IsPassedThrough);
    }

    [Fact]
    public void A_completed_room_has_all_its_hatchlings_and_a_room_without_any_leaves_the_player_alone()
    {
        m_stage.Progress.SetLastLevelIndex(3);
        var rooms = GameConfig.RoomConfigs!;
        var (hatchlings, last) = (rooms[1].roomHatchlings, rooms[1]);
        last.roomHatchlings = [];
        m_panel.CompleteRoom(1);
        DebugPanel.UnlockUntil("far");
        Assert.Equal(3, m_stage.Progress.LastLevelIndex);
        last.roomHatchlings = hatchlings;
        m_panel.Click("FTUE");
        m_panel.Click("Unlock room 3");
        Assert.Equal(22, m_stage.Progress.LastLevelIndex);
        Assert.True(GameConfig.IsAllHatchlingsUnlocked(rooms[1]));
    }

    [Fact]
    public void Outfits_come_in_fives_by_rarity_or_all_and_decorations_one_by_one()
    {
        var inventory = m_stage.Inventory;
        DebugPanel.UnlockHatchling("ch1_h1_pip");
        int supported = IslandData.Instance!.GetHatchlingSupportedOutfits("ch1_h1_pip")!.Count;
        m_panel.Click("Meta");
        m_panel.Click("Owned hatchlings, 5 outfits");
        Assert.Equal(Math.Min(5, supported), inventory.GetOutfitItemsCount());
        m_panel.Click("Owned hatchlings, all outfits");
        m_panel.Click("Owned hatchlings, 5 outfits");
        Assert.Equal(supported, inventory.GetOutfitItemsCount());
        m_panel.Click("All, LEGENDARY");
        Assert.All(inventory.GetOutfitItems().Skip(supported), static outfit =>
            Assert.Equal(OutfitInfo.Rarity2.Legendary, IslandData.Instance!.GetOutfitInfo(outfit.stringId)!.rarity2));
        m_panel.Click("All hatchlings, all outfits");
        Assert.Equal(IslandData.Instance.GetOutfitCount(), inventory.GetOutfitItemsCount());

        inventory.GetHatchlingItem("ch1_h1_pip")!.outfitId = "any";
        m_panel.Click("Undress all hatchlings");
        Assert.Equal("", inventory.GetHatchlingItem("ch1_h1_pip")!.outfitId);
        DebugPanel.UnlockDecorations(["one", "two"]);
        Assert.Equal(["one"], inventory.GetItemsByType(Inventory.ItemTypes.Decoration).Select(static item => item.stringId));
        DebugPanel.UnlockDecorations(["one", "two"]);
        Assert.Equal(2, inventory.GetItemsByType(Inventory.ItemTypes.Decoration).Count());
    }
}
