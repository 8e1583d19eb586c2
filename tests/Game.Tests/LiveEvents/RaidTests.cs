using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class RaidTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();
    private readonly MiniEventInfo m_info;

    public RaidTests()
    {
        m_info = m_stage.MakeEvent(QuestConfig.MiniEventType.RaidEvent);
        (m_info.raidLevelPools, m_info.raidRepeatLevelPools) = (["c_raid_landing", "c_raid_camp", "c_raid_kitchen"], ["c_raid_stores", "c_raid_bridge"]);
    }

    private static RaidLogic Logic => MiniEventManager.Instance!.RaidLogic!;

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateRaidProgress UpdateRaidProgress isRepeatRoad,levelIndex
        OperationUpdateRaidToken UpdateRaidToken tokenAmount
        """);

    [Fact]
    public void The_road_leads_on_to_one_that_goes_round()
    {
        m_stage.Tell(m_info);
        var way = new List<(string Level, int Index, bool IsRepeat, int Rounds)>();
        for (int i = 0; i < 8; i++)
        {
            Play();
            way.Add((Logic.GetCurrentLevelName(), GameManager.Instance!.m_currentRaidLevelIndex, Logic.IsRepeatRoad, Logic.RaidRepeatCycleCount));
            m_stage.EndLevel(i == 1 ? "lost" : "won");
            m_stage.TellAgain();
        }

        Assert.Equal(
            [
                ("c_raid_landing", 0, false, 0), ("c_raid_camp", 1, false, 0), ("c_raid_camp", 1, false, 0), ("c_raid_kitchen", 2, false, 0),
                ("c_raid_stores", 0, true, 0), ("c_raid_bridge", 1, true, 0), ("c_raid_stores", 0, true, 1), ("c_raid_bridge", 1, true, 1),
            ],
            way);
        // What was told late doesn't lead back.
        Inventory.Instance!.ApplyOperation(new Inventory.OperationUpdateRaidProgress(1, false));
        Assert.Equal((3, 3, 2), (Logic.RaidLevelIndex, Logic.MaxLevelCount, Logic.RaidRepeatCycleCount));
        Assert.Equal(["c_raid_camp", "c_raid_landing"], new[] { 1, 3 }.Select(Logic.GetLevelName));
    }

    [Fact]
    public void A_win_that_is_booked_at_the_next_start_counts_where_it_was_played()
    {
        m_stage.Tell(m_info);
        Play();
        GameManager.Instance!.AddRaidTokenAmount(7);
        GameManager.Instance.NoteWin(new WonLevel { tokens = { [RaidTokens.Name] = 7 } });
        m_stage.World.Step();
        m_stage.Kill();
        m_stage.Start();
        Assert.Equal((1, 7, GamePlayMode.Saga), (Logic.RaidLevelIndex, Logic.RaidTokenInventory, GameManager.Instance!.CurrentGamePlayMode));
        // The server hasn't heard of it yet.
        PlayerState.TakeOver(new PlayerStatusResponse { events = [m_info], inventoryList = [] }, new HashSet<string>());
        Assert.Equal((1, 7, true, false), (Logic.RaidLevelIndex, Logic.RaidTokenInventory, Logic.HasEnoughRaidToken(7), Logic.HasEnoughRaidToken(8)));
    }

    [Fact]
    public void Without_a_raid_there_is_no_road()
    {
        var logic = new RaidLogic();
        Assert.Equal((0, "", "", false, 0, 0), (logic.GetCurrentLevelIndex(), logic.GetCurrentLevelName(), logic.GetLevelName(2), logic.IsRepeatRoad, logic.MaxLevelCount, logic.GetListShopItem().Length));
        GameManager.Instance!.PrepareRaidLevelToStart(isSafetyNetEnabled: false);
        Assert.Equal(GamePlayMode.Saga, GameManager.Instance.CurrentGamePlayMode);
        Assert.Null(MiniEventManager.Instance!.RaidLogic);
    }

    private static void Play()
    {
        GameManager.Instance!.PrepareRaidLevelToStart(isSafetyNetEnabled: false);
        GameManager.Instance.SetStreakForLevel(debug: false);
    }
}
