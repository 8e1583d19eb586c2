using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

public class AutoPlayTests
{
    private const int Frames = 900;

    public static TheoryData<string> KindsOfPieces =>
        [.. ContentFiles.Default.List("levels/kinds", ".json").Select(static path => Path.GetFileNameWithoutExtension(path)!)];

    [Theory]
    [MemberData(nameof(KindsOfPieces))]
    public void The_board_plays_on_with_every_kind_of_piece(string kind)
    {
        using var stage = new GameStage().StartLevel(Board.Level.Parse(ContentFiles.Default.ReadText($"levels/kinds/{kind}.json"), kind)!);
        var input = stage.Level.Get<GridInput>()!;
        input.useAutoPlay = true;
        input.autoMoveDelay = 0.05f;
        stage.World.StepUntil(() => stage.Level.StateName is "LevelCompleted" or "LevelFailed", Frames);
        Assert.True(stage.Level.TurnCounter > 0);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void A_bird_flies_where_only_its_flight_is_asked_for() => Assert.Equal("WinningSequence", PlayOneMove(
        "# # # # #\n2 3 Hero1 3 2\n3 2 3 2 3\n1 4 1 2 3\n3 1 2 3 2",
        new LevelObjective { tileObjectGroupType = LevelObjective.ObjectiveGroupType.Heroes, count = 1 }));

    /// <summary>The crate beside the bird comes first on the board, and no goal asks for it.</summary>
    [Fact]
    public void A_bird_flies_toward_what_the_goals_ask_for() => Assert.Equal("WinningSequence", PlayOneMove(
        "# # # # #\n2 3 5 3 2\n3 2 3 2 3\nStatic1 4 Hero1 2 3\n3 1 2 3 2",
        new LevelObjective { tileObjectType = TileObject.Type.Matchable5, count = 1 }));

    [Theory]
    [InlineData(0, "LevelFailed")]
    [InlineData(2, "WinningSequence")]
    public void A_level_that_was_lost_is_played_otherwise(int attempts, string end) => Assert.Equal(end, PlayOneMove(
        GameStage.BesideAMove("2 5 3\n5 HeroChargingBooster 5\n3 5 2"),
        new LevelObjective { tileObjectType = TileObject.Type.Matchable5, count = 4 },
        attempts));

    /// <summary>Answers how the level ends that gives one move only.</summary>
    private static string PlayOneMove(string board, LevelObjective goal, int attempts = 0)
    {
        using var stage = new GameStage().StartLevel(board, level => (level.levelParams.turns, level.levelParams.objectives) = (1, [goal]));
        stage.Progress.IncLastLevelAttempts(attempts);
        stage.Level.Get<GridInput>()!.useAutoPlay = true;
        Assert.True(stage.World.StepUntil(() => stage.Level.StateName is "WinningSequence" or "LevelFailed", Frames));
        return stage.Level.StateName;
    }
}
