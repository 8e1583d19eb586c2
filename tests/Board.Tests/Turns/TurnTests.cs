namespace Plumora.Board;

public class TurnTests
{
    [Fact]
    public void AMoveIsToldInTheOrderInWhichItHappens()
    {
        using var engine = TestLevel.Start("# # # # #/# 3 # # #/1 1 2 1 Hero1");
        EventLog log = new(engine);
        Assert.True(engine.Play(2, 0, 3, 0));
        log.Stop();

        // The swap itself moves both pieces at once and without an event.
        Assert.Equal(
            [
                "0 TurnStarted",
                "0 Disposed 2,0",
                "0 Disposed 0,0",
                "0 Disposed 1,0",
                "0 Matched Line3",
                "1 Moved 1,1 to 1,0",
                "11 IdleStarted",
                "11 TurnEnded",
            ],
            log.Lines);
        Assert.Equal((1, 29), (engine.TurnCounter, engine.LevelWinCondition!.RemainingTurnCount));
    }

    [Fact]
    public void ARefusedMoveLeavesNoTrace()
    {
        using var engine = TestLevel.Start("# # # # #/4 3 5 4 3/1 1 2 1 Hero1");
        string before = Describe();
        Assert.False(engine.TrySwitchObjects(0, 1, 0, 0));
        Assert.False(engine.TrySwitchObjects(0, 1, 0, 2));
        Assert.Equal((before, true, 0), (Describe(), engine.IsIdle, engine.TurnCounter));

        string Describe() => BoardText.Print(engine.Grid)
            + string.Join(' ', engine.Grid.GetTileObjects().Select(piece => $"{piece.RestCount}:{piece.X},{piece.Y}"));
    }

    [Fact]
    public void AWindmillIsMovedOnlyOntoAColour()
    {
        using var engine = TestLevel.Start("# # # #/. Static1 . #/Hero1 HeroChargingBooster 2 3");
        Assert.Equal([false, false, false], new[] { (0, 0), (1, 1), (1, -1) }.Select(to => engine.Play(1, 0, to.Item1, to.Item2)));
        Assert.Equal((true, 0, 4), (engine.IsIdle, engine.TurnCounter, engine.Grid.GetTileObjects().Count(static piece => !piece.IsStatic)));
        Assert.True(engine.Play(1, 0, 2, 0));
        Assert.Equal(1, engine.TurnCounter);
    }

    // Grass needs someone who carries it; boosters change cells without one.
    [Fact]
    public void NobodySpreadsNoGrass()
    {
        using var engine = TestLevel.Start("# # # #/1 1 2 1");
        engine.ChangeTile(0, 0, 0, null, GridTile.Type.Grass);
        Assert.False(engine.Grid.GetTile(0, 0)!.ShouldSpreadGrass);
    }

    [Fact]
    public void APieceCanBeDroppedIntoAPit()
    {
        using var engine = TestLevel.Start("# # #/3 PassThroughPit:. Hero1");
        Assert.True(engine.Play(0, 0, 1, 0));
        Assert.Equal((0, 1), (engine.Grid.GetTileObjectCount(1, 0), engine.TurnCounter));
    }

    // The last piece counts for more than the last move, and than a board that offers no other.
    [Theory]
    [InlineData("Hero1", 3, 1, true, 0)]
    [InlineData("Hero1", 4, 1, false, 0)]
    [InlineData("#", 3, 9, true, 8)]
    [InlineData("#", 4, 9, false, 9)]
    public void TheLastMoveDecides(string other, int goal, int turns, bool isWon, int turnsLeft)
    {
        using var engine = TestLevel.Start("# # # # #/1 1 2 1 " + other, change: level =>
        {
            level.levelParams.turns = turns;
            level.levelParams.objectives![0].count = goal;
        });
        EventLog log = new(engine);
        Assert.True(engine.Play(2, 0, 3, 0));
        log.Stop();
        Assert.Equal((isWon, !isWon, turnsLeft), (engine.IsGameCompleted, engine.IsGameFailed, engine.LevelWinCondition!.RemainingTurnCount));
        Assert.EndsWith(isWon ? "GameCompleted" : "GameFailed", log.Lines[^1]);

        Assert.Equal((!isWon, !isWon), (engine.ContinueFailedGame(5), engine.IsIdle));
        Assert.Equal(isWon ? turnsLeft : turnsLeft + 5, engine.LevelWinCondition.RemainingTurnCount);
    }

    [Fact]
    public void ALevelWithoutGoalsIsWonAtOnce()
    {
        using var engine = TestLevel.Start("# # # #/1 1 2 1", change: level => level.levelParams.objectives = null);
        Assert.True(engine.IsGameCompleted);
    }

    /// <summary>Any change of a rule, or of the order of the draws, shows here. Recorded games then no longer replay.</summary>
    [Fact]
    public void TheSameSeedAndMovesGiveTheSameBoard()
    {
        const string board = """
            ? ? ? ? ? ? ?
            ? Static1 ? ? ? ice3 ?
            ? ? ? Enemy1 ? ? Blocker2
            Mud2:? ? Lava ? ? Static11 ?
            ? Hero4 ? ? StaticMushroom ? Enemy4
            ? ? ? Static9 ? ? ?
            """;
        string first = PlayOut();
        Assert.Equal(first, PlayOut());
        Assert.Equal(Recorded, first.Split('\n', StringSplitOptions.RemoveEmptyEntries));

        static string PlayOut()
        {
            using var engine = TestLevel.Start(board, seed: 7);
            for (int i = 0; i < 6; i++)
            {
                var move = engine.Suggestion!;
                Assert.True(engine.Play(move.SwitchFirstX, move.SwitchFirstY, move.SwitchSecondX, move.SwitchSecondY));
            }

            return BoardText.Print(engine.Grid);
        }
    }

    [Fact]
    public void TheSameInputsPlayTheSameGameAgain()
    {
        var level = LevelStore.Read(Path.Combine(AppContext.BaseDirectory, "levels", "c_summit.json"));
        level.levelParams.turns = 12;
        string[] first = PlayOut(level);
        Assert.Equal(first, PlayOut(level));
        level.levelParams.initialSeed--;
        Assert.NotEqual(first, PlayOut(level));

        static string[] PlayOut(Level level)
        {
            using var engine = HeadlessPlayer.Start(level);
            EventLog log = new(engine);
            for (int turn = 0; turn < 16; turn++)
            {
                engine.ContinueFailedGame(5);
                var move = engine.Suggestion!;
                IntVec2 from = new(move.SwitchFirstX, move.SwitchFirstY);
                switch (turn)
                {
                    case 3:
                        engine.UseHammerPowerUp(from);
                        break;
                    case 6:
                        engine.UsePowerUp(from);
                        break;
                    case 9:
                        engine.UseColorRemoverPowerUp(from);
                        break;
                    default:
                        Assert.True(engine.TrySwitchObjects(from.x, from.y, move.SwitchSecondX, move.SwitchSecondY));
                        break;
                }

                engine.FinishTurn();
            }

            log.Stop();
            return [.. log.Lines, BoardText.Print(engine.Grid), $"{engine.LevelWinCondition!.RemainingTurnCount} {engine.Random.NextInt(1000000)}"];
        }
    }

    private static readonly string[] Recorded =
    [
        "2      4     1 2     4 2              3",
        "3      Hero2 5 Hero1 5 5              4",
        "5      4     4 1     5 4              Enemy4",
        "Mud1:1 3     2 3     1 Static11       Blocker2",
        "3      1     3 Hero1 5 StaticMushroom 1",
        "5      4     3 1     4 2              2",
    ];
}
