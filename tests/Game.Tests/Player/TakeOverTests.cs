using System.Text.Json;
using Plumora.Game.Competitions;
using Plumora.Game.Quests;
using srv;

namespace Plumora.Game.Player;

/// <summary>A player saved long ago, with one operation of each kind that the server hasn't seen, meets its answer.</summary>
public sealed class TakeOverTests : IDisposable
{
    private readonly GameStage m_device = new();
    private readonly List<string> m_saved;

    public TakeOverTests()
    {
        m_device.Start();
        m_device.Prefs.WriteAllText(m_device.Prefs.PrefsFilePath, GameStage.ReadSaved("every-operation.json"));
        m_device.Start();
        m_saved = Owned();
        PlayerState.Current.Quests.Add(new DiggerQuest { uniqueId = "dig", state = QuestState.Active, Objective = new DiggerObjective { count = 9 } });
    }

    private static PlayerRecords Player => PlayerState.Current;

    public void Dispose() => m_device.Dispose();

    [Fact]
    public void What_the_server_has_not_seen_happens_again_once()
    {
        Assert.Equal((39, 1), (m_device.Inventory.OpHistory.Count(), m_device.Inventory.OpUpdateHistory.Count()));
        for (int answer = 0; answer < 2; answer++)
        {
            PlayerState.TakeOver(Status(), new HashSet<string>());
            Assert.Equal(m_saved, Owned());
            var events = Player.Events.Schedule.ToDictionary(info => info.type);
            var hunt = events[QuestConfig.MiniEventType.TreasureHunt];
            var dream = events[QuestConfig.MiniEventType.Tower].currentSession!;
            Assert.Equal((5, 26, 9), (hunt.TH_dice, hunt.TH_point, hunt.TH_roadProgress));
            Assert.Equal((13, 4, 6), (events[QuestConfig.MiniEventType.RaidEvent].raidTokenInventory, events[QuestConfig.MiniEventType.RaidEvent].raidLevelIndex,
                events[QuestConfig.MiniEventType.PiggyBank].PB_piggyBankProgress));
            Assert.Equal((1, 2, 9), (dream.outcome, dream.adsWatched, dream.rewards.Single().count));
            Assert.Equal((6, 4L), (Player.PeakLeague!.currentLevelIndex, ((DiggerQuest)Player.Quests.Single()).DiggerObjective.fieldBits));
            Assert.Empty(Player.Bundles);

            // Standings come with answers of their own, and hold the points already.
            var party = Player.Events.Logic<ColorPartyLogic>()!;
            party.Standings ??= new ColorPartyInfo { players = [new LeaderboardEntry { score = 7 }] };
            Assert.Equal(7, party.Standings.players[0].score);
        }

        Assert.Empty(m_device.Errors);
    }

    [Fact]
    public void What_the_server_has_seen_is_over()
    {
        int lives = m_device.Inventory.GetLivesCount();
        int changes = m_device.Files.Changes;
        m_device.Answer(Status());
        // The frame that brings it doesn't wait for the disk.
        Assert.Equal(changes, m_device.Files.Changes);
        Assert.Empty(m_device.Inventory.OpHistory.Concat(m_device.Inventory.OpUpdateHistory));
        Assert.Equal((100, 100, lives), (m_device.Inventory.GetHardCoins(), m_device.Inventory.GetBirdCoins(), m_device.Inventory.GetLivesCount()));
        Assert.Equal((10, 4, "bundle"), (Player.Events.Schedule[1].raidTokenInventory, Player.PeakLeague!.currentLevelIndex, m_device.Inventory.UnclaimedBundleIds.Single()));
    }

    /// <summary>What the server knew before the first of the operations.</summary>
    private static PlayerStatusResponse Status()
    {
        var status = JsonSerializer.Deserialize<PlayerStatusResponse>(GameStage.ReadSaved("server-before.json"), Records.Plain)!;
        status.inventoryList = [.. new PlayerRecords().EnsureStartItems().Items];
        status.campaignHistory = new CampaignHistory();
        return status;
    }

    private static List<string> Owned() =>
        [.. Player.Items.Select(item => $"{item.itemType} {item.stringId} {item.instanceId} {item.count} {(item as HatchlingInventoryItem)?.outfitId}").Order(StringComparer.Ordinal)];
}
