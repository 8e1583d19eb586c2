using Input = Plumora.Board.PlayoutInputEvents;

namespace Plumora.Board;

public class PlayoutRecordTests
{
    [Fact]
    public void AnInputTakesTwoBytes()
    {
        PlayoutRecord record = new();
        record.Add(Input.Unknown, IntVec2.Zero, IntVec2.Zero);
        record.Add(Input.Move, new IntVec2(3, 4), new IntVec2(4, 4));
        record.Add(Input.Move, new IntVec2(3, 4), new IntVec2(3, 3));
        record.Add(Input.UseHammer, new IntVec2(2, 7), new IntVec2(2, 7));
        Assert.Equal([0x34, 0x01, 0x34, 0x31, 0x27, 0x05], record.Data);
        Assert.Equal(record.Data, PlayoutRecord.Parse(record.ToString()).Data);

        using var engine = TestLevel.Start("? ? ? ?/? ? ? ?/? ? ? ?");
        List<string> errors = [];
        Log.Sink = (_, message) => errors.Add(message);
        record.Add(Input.Move, new IntVec2(3, 4), new IntVec2(4, 5));
        Log.Sink = null;
        record.Add(Input.Move, new IntVec2(3, 4), new IntVec2(4, 4));
        Assert.Equal(["Invalid direction of PlayerInputEvent! pos1=3,4 pos2=4,5 dir=-1"], errors);
        Assert.Equal([0, 0], record.Data);
        Assert.False(record.Replay(engine));
    }

    [Fact]
    public void ARecordPlaysTheSameGameAgain()
    {
        var level = LevelStore.Read(Path.Combine(AppContext.BaseDirectory, "levels", "c_summit.json"));
        level.levelParams.turns = 12;
        PlayoutRecord record = new();
        string[] played = Play(level, engine =>
        {
            for (int turn = 0; turn < 16; turn++)
            {
                if (engine.ContinueFailedGame(5))
                {
                    record.Add(Input.BuyMoves, IntVec2.Zero, IntVec2.Zero);
                    engine.FinishTurn();
                }

                var move = engine.Suggestion!;
                IntVec2 from = new(move.SwitchFirstX, move.SwitchFirstY);
                IntVec2 to = new(move.SwitchSecondX, move.SwitchSecondY);
                (var input, var act) = turn switch
                {
                    3 => (Input.UseHammer, () => engine.UseHammerPowerUp(from)),
                    6 => (Input.UseBomb, () => engine.UsePowerUp(from)),
                    9 => (Input.UseColorRemover, () => engine.UseColorRemoverPowerUp(from)),
                    _ => (Input.Move, (Action)(() => Assert.True(engine.TrySwitchObjects(from.x, from.y, to.x, to.y)))),
                };
                record.Add(input, from, to);
                act();
                engine.FinishTurn();
            }
        });

        Assert.Contains((byte)Input.BuyMoves, record.Data);
        Assert.Equal(played, Play(level, engine => Assert.True(PlayoutRecord.Parse(record.ToString()).Replay(engine, static _ => 5))));
        level.levelParams.initialSeed--;
        Assert.NotEqual(played, Play(level, engine => record.Replay(engine, static _ => 5)));
    }

    private static string[] Play(Level level, Action<CrumbixGameLogic> play)
    {
        using var engine = HeadlessPlayer.Start(level);
        EventLog log = new(engine);
        play(engine);
        log.Stop();
        return [.. log.Lines, BoardText.Print(engine.Grid), $"{engine.LevelWinCondition!.RemainingTurnCount} {engine.Random.NextInt(1000000)}"];
    }
}
