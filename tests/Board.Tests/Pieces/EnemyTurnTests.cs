using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

/// <summary>What enemies, bosses and mushrooms do in whole turns of a running level.</summary>
public class EnemyTurnTests
{
    // E stands for the piece to be tried; nothing beside it can match by accident.
    private const string Quiet = """
        # # # # # # # # #
        1 2 3 4 5 8 7 8 7
        3 4 5 1 2 7 8 7 8
        5 1 E 3 4 8 7 8 7
        2 3 4 5 1 6 6 8 6
        """;

    [Fact]
    public void AuthoredMovesComeBeforeTheEnemysOwn()
    {
        List<string> lines = [];
        Log.Sink = (_, line) => lines.Add(line);
        using var engine = TestLevel.Start(
            Quiet.Replace("E", "Enemy1"), 1, level => level.levelParams.predefinedEnemyMoves = [1, 7, -1, 2]);
        var enemy = engine.Grid.GetTileObjects().First(piece => piece.IsEnemy);
        string path = "";
        for (int turn = 0; turn < 4; turn++)
        {
            engine.StartTurn(true);
            engine.FinishTurn();
            path += $"{enemy.X},{enemy.Y} ";
        }

        Log.Sink = null;
        Assert.Equal("2,2 2,2 2,2 3,2 ", path);
        Assert.Equal(["EnemyTileObject :: 7 is no enemy move, the enemy stays"], lines);
        Assert.False(engine.IsPredefinedEnemyMoveAvailable);
    }

    [Fact]
    public void MushroomsGrowInThePlayersTurnsOnly()
    {
        using var engine = TestLevel.Start(Quiet.Replace("E", "StaticMushroom"));
        List<int> counts = [];
        foreach (bool isPlayersTurn in new[] { true, false, true })
        {
            if (isPlayersTurn)
            {
                engine.StartTurn(true);
            }
            else
            {
                engine.RefreshStateMachine();
            }

            engine.FinishTurn();
            counts.Add(engine.Grid.GetTileObjects().Count(piece => piece.TileObjectType == Type.StaticMushroom));
        }

        Assert.Equal([2, 2, 3], counts);
    }

    [Fact]
    public void ABossActsAfterThePlayersMoveAndNotAfterABooster()
    {
        using var engine = TestLevel.Start(
            """
            # # # # # # #
            - - - 2 5 4 1
            Grandhog - - 1 4 5 2
            1 2 1 2 5 4 1
            2 1 2 1 4 5 2
            """,
            1,
            level => (level.levelParams.bossHP, level.levelParams.bossRedStateHP) = (3, 1));
        var boss = (BossTileObject)engine.Grid.GetTileObject(1, 3, 0)!;
        List<int> enemies = [];
        for (int turn = 0; turn < 3; turn++)
        {
            engine.UseHammerPowerUp(turn == 0 ? new IntVec2(0, 2) : new IntVec2(0, 4));
            engine.FinishTurn();
            engine.StartTurn(true);
            engine.FinishTurn();
            enemies.Add(engine.Grid.GetTileObjects().Count(piece => piece is LizardTileObject));
        }

        Assert.Equal((2, 3), (boss.CurrentHP, boss.MaxHP));
        Assert.Equal([0, 2, 2], enemies);
    }
}
