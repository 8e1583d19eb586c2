using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

public sealed class LevelResultTests
{
    /// <summary>How a won level can be left before it is booked.</summary>
    public enum Way
    {
        Finished,
        ClosedAtOnce,
        WindowClosed,
        PowerLost,
        AnotherLevel,
    }

    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationLevel level campaignId,campaignTokenCount,collectEventTokens,collectedCount,eventScores,isComplete,levelIndex,peakLevelIndex,questId
        OperationGenerateReliefThreshold GenerateReliefThresholdOperation levelType,threshold
        OperationUpdateLevelPassrate UpdateLevelPassrateOperation levelIndex,passRate
        """);

    [Theory]
    [InlineData(Way.Finished)]
    [InlineData(Way.ClosedAtOnce)]
    [InlineData(Way.WindowClosed)]
    [InlineData(Way.PowerLost)]
    [InlineData(Way.AnotherLevel)]
    public void A_won_level_is_booked_once_however_its_party_ends(Way way)
    {
        using var stage = new GameStage().Start();
        GameConfig.Instance!.SetData("""{"livesEnabledAtLevel": 0}""");
        int won = GameConfig.CalculateLevelWinCoins(9, 0);
        stage.StartLevel(Easy());
        int coins = stage.Inventory.GetBirdCoins();
        int lives = stage.Inventory.GetLivesCount();
        Assert.True(stage.WaitForInput());
        stage.Swipe(1, 0, 0, 1);
        stage.World.Step();
        Assert.Equal(lives - 1, stage.Inventory.GetLivesCount());
        if (way != Way.ClosedAtOnce)
            Assert.True(stage.World.StepUntil(() => stage.Level.StateName == "WinningSequence", 1800));
        Assert.Equal(0, stage.Progress.LastLevelIndex);

        switch (way)
        {
            case Way.Finished:
                Assert.True(stage.World.StepUntil(() => stage.Level.StateName == "LevelCompleted", 1800));
                break;
            case Way.WindowClosed:
                stage.World.Dispose();
                stage.Kill();
                stage.Start();
                break;
            case Way.ClosedAtOnce:
            case Way.PowerLost:
                stage.Kill();
                stage.Start();
                break;
            case Way.AnotherLevel:
                GameManager.Instance!.PlayLevel(0);
                stage.World.StepSeconds(2);
                Assert.False(stage.Popups.IsGlobalInputBlocked);
                Assert.True(stage.WaitForInput());
                break;
        }

        stage.World.StepSeconds(0.2);
        Assert.Equal((1, coins + won, lives), (stage.Progress.LastLevelIndex, stage.Inventory.GetBirdCoins(), stage.Inventory.GetLivesCount()));
        stage.Kill();
        stage.Start();
        Assert.Equal((1, coins + won), (stage.Progress.LastLevelIndex, stage.Inventory.GetBirdCoins()));
    }

    /// <summary>They fly to the strip above the board only after the rules have said won.</summary>
    [Fact]
    public void A_win_is_kept_with_the_tokens_of_its_last_move()
    {
        using var stage = new GameStage().Start();
        var castle = stage.MakeEvent(QuestConfig.MiniEventType.Collect);
        castle.tokenValue = 3;
        stage.Tell(castle);
        stage.StartLevel(Easy());
        Assert.True(stage.WaitForInput());
        stage.Grid.GetTopTileObject(0, 1)!.IsCollectToken = true;
        stage.Swipe(1, 0, 0, 1);
        stage.World.Step();
        Assert.Equal(0, GameManager.Instance!.CollectedToken);
        Assert.Contains("\"Collected\":3", stage.Prefs.GetString("NotedWin"));
        Assert.True(stage.World.StepUntil(() => stage.Level.StateName == "WinningSequence", 1800));
        Assert.Contains("\"Collected\":3", stage.Prefs.GetString("NotedWin"));
    }

    [Fact]
    public void A_win_is_kept_with_the_league_points_of_the_bird_that_made_it()
    {
        using var stage = new GameStage().Start();
        stage.BeginLeague();
        stage.StartLevel(GameStage.CreateLevel("2 3 2 3\n1 1 Hero1 4\n3 4 2 3", static level =>
        {
            level.levelParams.turns = 10;
            level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1, count = 2 }];
        }));
        Assert.True(stage.WaitForInput());
        stage.Swipe(2, 1, -1, 0);
        stage.World.Step();
        Assert.Contains("\"campaignTokens\":10,", stage.Prefs.GetString("NotedWin"));
        Assert.True(stage.World.StepUntil(() => stage.Level.StateName == "WinningSequence", 1800));
        Assert.Contains("\"campaignTokens\":10,", stage.Prefs.GetString("NotedWin"));
    }

    [Theory]
    [InlineData(0, 0, "")]
    [InlineData(9, 9, "+9")]
    [InlineData(9, 4, "+5 +4")]
    public void The_league_page_names_only_feathers_that_there_are(int feathers, int ofStreak, string shown)
    {
        using var stage = new GameStage().Start();
        stage.Tell(stage.MakeEvent(QuestConfig.MiniEventType.Streak));
        stage.BeginLeague();
        GameManager.Instance!.SetStreakForLevel(debug: false);
        GameManager.Instance.m_currentStreakBenefit ??= new();
        var party = stage.Get<PopupLevelComplete>();
        party.UpdateModel(new LevelPayout { levelCoins = 30, leagueScore = feathers, streakCampaignTokens = ofStreak }).Open();
        stage.Settle();
        Assert.Equal(shown, string.Join(' ', party.Object.GetAllBelow<Engine.Label>().Where(static label => label.Name == "Number" && label.Object.Parent!.Name == "icons/campaign_token").Select(static label => label.Text)));
    }

    private static Board.Level Easy() => GameStage.CreateLevel(GameStage.OneMove, level =>
    {
        level.levelParams.turns = 10;
        level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1, count = 3 }];
    });
}
