namespace Plumora.Board;

/// <summary>Levels and engines from a few lines of text. A top row of "#" keeps new pieces off the board.</summary>
public static class TestLevel
{
    /// <summary>Colours 1 to 5, 30 moves, and a goal that no test reaches by chance.</summary>
    public static Level Create(string board, Action<Level>? change = null)
    {
        Level level = new() { data = BoardText.Parse(board), assetName = "test" };
        level.levelParams.turns = 30;
        level.levelParams.tileObjectWeights =
            [.. Enumerable.Range(0, 5).Select(i => new TileObjectWeight { tileObjectType = TileObject.Type.Matchable1 + i })];
        level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1, count = 100000 }];
        change?.Invoke(level);
        return level;
    }

    public static CrumbixGameLogic Start(string board, long seed = 1, Action<Level>? change = null) => Start(Create(board, change), seed);

    public static CrumbixGameLogic Start(Level level, long seed = 1)
    {
        CrumbixGameLogic engine = new(level, level.data.width, level.data.height - level.data.gridFeederHeight, seed);
        engine.Construct();
        engine.FinishTurn();
        return engine;
    }

    /// <summary>A whole turn: the move and all that follows.</summary>
    public static bool Play(this CrumbixGameLogic engine, int x1, int y1, int x2, int y2)
    {
        if (!engine.TrySwitchObjects(x1, y1, x2, y2))
        {
            return false;
        }

        engine.FinishTurn();
        return true;
    }
}
