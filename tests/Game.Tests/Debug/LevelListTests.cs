using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Level;

namespace Plumora.Game.Debug;

public sealed class LevelListTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start("--cheats");

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void All_levels_stand_in_groups_and_each_begins_with_a_click()
    {
        GameManager.Instance!.Levels = new LevelCatalogue([.. Enumerable.Range(1, 31).Select(static i => GameStage.CreateLevel(GameStage.OneMove, level => level.assetName = "c_" + i))]);
        var panel = m_stage.OpenPanel();
        panel.Click("Show all");
        Assert.Equal(["Show all", "Loading..."], panel.Levels(0));
        panel.Click("Show all");
        m_stage.World.StepSeconds(0.2);
        Assert.Equal(["Show all", "31 - 31", "31. c_31\n"], panel.Levels(0));
        Assert.Equal(["Filter", "30 - 1"], panel.Levels(1)[..2]);
        Assert.StartsWith("30. c_30\n29. c_29\n", panel.Levels(1)[2]);

        panel.Click("30 - 1");
        Assert.Equal(["Show all", "1. c_1", "3. c_3"], panel.Levels(0)[..3]);
        panel.AddLevelFilterToggle(panel.AddPanel("Filters"));
        panel.Click("Filters");
        panel.Find("Filter levels").GetBelow<TextField>()!.Text = "c_4";
        panel.Find("Filter levels").GetBelow<Switch>()!.IsOn = true;
        Assert.Equal(["4. c_4"], panel.Levels(1));
        panel.Click("4. c_4");
        Assert.True(m_stage.World.StepUntil(static () => LevelManager.Instance is { IsPlayerMoveState: true }));
        Assert.Equal(("c_4", 3, false), (GameManager.Instance.CurrentLevelName, m_stage.Progress.LastLevelIndex, panel.Visible));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("5", true)]
    [InlineData("05", true)]
    [InlineData("7", true)]
    [InlineData("6", false)]
    [InlineData("pig RAFT", true)]
    [InlineData("raft  pig", true)]
    [InlineData("raft cow", false)]
    public void A_level_is_found_by_its_number_or_by_all_words(string search, bool isFound) =>
        Assert.Equal(isFound, DebugPanel.MatchLevelName("c_Raft_of_pigs7", search, 5));

    [Fact]
    public void The_search_lists_saga_and_quest_levels_while_one_writes_and_then_starts_any()
    {
        var panel = m_stage.OpenPanel();
        panel.Click("Filter");
        var field = panel.Find("LevelFilter").Get<TextField>()!;
        field.Text = "no such level";
        Assert.Equal("No matches...", panel.Levels(0)[^1]);
        field.Text = "_";
        Assert.Equal(100, panel.Levels(0)[^1].Count(static sign => sign == '\n'));
        panel.Click("Show");
        int found = panel.Levels(0).Length + panel.Levels(1).Length - 2;
        Assert.Equal(DebugPanel.NumSagaLevels() + DebugPanel.NumQuestLevels(), found);

        // Another level was prepared on an event's map.
        GameManager.Instance!.CurrentGamePlayMode = GamePlayMode.Raid;
        string quest = DebugPanel.GetQuestLevelName(0);
        panel.Click("Q1. " + quest);
        Assert.True(m_stage.World.StepUntil(static () => LevelManager.Instance is { IsPlayerMoveState: true }));
        Assert.Equal(quest, GameManager.Instance.CurrentLevelName);
        Assert.Empty(m_stage.Errors);
    }
}
