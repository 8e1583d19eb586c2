using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game;

public sealed partial class GameStage
{
    /// <summary>Swapping (1, 0) up makes a line of three.</summary>
    public const string OneMove = "# # # # #\n2 3 2 3 2\n3 2 3 2 3\n1 4 1 2 3\n3 1 2 3 2";

    public LevelManager Level => LevelManager.Instance!;
    public GridView View => Level.m_gridView;
    public GameGrid Grid => Level.Grid!;

    /// <summary>Three rows to look at, and apart from them pieces that can be moved: a level needs a move to begin.</summary>
    public static string BesideAMove(string board)
    {
        string[] rows = board.Split('\n');
        return $"{rows[0]} # 2 1 3\n{rows[1]} # 1 2 1\n{rows[2]} # 3 4 5";
    }

    /// <summary>Colours 1 to 5, 30 moves, a fixed seed, and a goal that no piece of the board counts for.</summary>
    public static Board.Level CreateLevel(string board, Action<Board.Level>? change = null)
    {
        Board.Level level = new() { data = BoardText.Parse(board), assetName = "test" };
        level.levelParams.turns = 30;
        level.levelParams.initialSeed = -1;
        level.levelParams.tileObjectWeights =
            [.. Enumerable.Range(0, 5).Select(i => new TileObjectWeight { tileObjectType = TileObject.Type.Matchable1 + i })];
        level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable8, count = 1000 }];
        change?.Invoke(level);
        return level;
    }

    /// <summary>A level with this board, in the game that runs or in a new one.</summary>
    public GameStage StartLevel(string board, Action<Board.Level>? change = null) => StartLevel(CreateLevel(board, change));

    public GameStage StartLevel(Board.Level level) => Prepare(() =>
    {
        if (GameManager.Instance == null)
            Start();
        GameManager.Instance!.Levels = new LevelCatalogue(level);
        GameManager.Instance.PlayLevel(0);
        if (!World.StepUntil(() => LevelManager.Instance?.IsPlayerMoveState ?? false))
            throw new InvalidOperationException("The level doesn't begin. Has its board a move?");
    });

    /// <summary>Three rows to look at, at rest.</summary>
    public GameStage Exhibit(string board, Action<Board.Level>? change = null)
    {
        StartLevel(BesideAMove(board), change).WaitForInput();
        return this;
    }

    /// <summary>Sends the goals off and lets the player in.</summary>
    public bool WaitForInput() => World.StepUntil(
        () =>
        {
            if (PopupManager.Instance is { } popups && popups.IsPopupOpen<PopupSplashLevelObjectives>() && Get<PopupSplashLevelObjectives>() is { IsOpened: true } splash)
                splash.Close();
            return LevelManager.Instance is { IsPlayerMoveState: true, m_gridView: { HasCompletedStreakIntro: true, IsReadyForGridInput: true } }
                && PopupManager.Instance is not { IsAnyOverlayOpen: true };
        },
        1200);

    /// <summary>A finger presses a cell, goes over to a neighbour and lets go.</summary>
    public void Swipe(int x, int y, int dx, int dy)
    {
        Point(x, y, true);
        Point(x + dx, y + dy, true);
        World.StepSeconds(0.1);
        Point(x + dx, y + dy, false);
    }

    /// <summary>A finger takes a booster over to a cell, and lets go unless it is told to hold on.</summary>
    public void Drag(IngameBoosterButton button, int x, int y, bool letGo = true)
    {
        var rect = button.Rect;
        PointScreen(Pixels(rect.ToWorld(new Vector3((rect.Min + rect.Max) / 2, 0)), Camera.Interface), true);
        Point(x, y, true);
        World.Step();
        if (letGo)
            Point(x, y, false);
    }

    /// <summary>Plays until the player may move again, or the level has ended; answers whether that came.</summary>
    public bool FinishTurn(int frames = 3600) => World.StepUntil(
        () => (Level.IsPlayerMoveState && View.IsIdle) || Level.StateName is "LevelCompleted" or "LevelFailed", frames);

    public TileObjectView? ViewAt(int x, int y) => View.GetTileObjectView(Grid.GetTopTileObject(x, y));

    public Vector2 Pixels(int x, int y) => Pixels(View.GetTilePosition(x, y, 0));

    public void Point(int x, int y, bool isDown) => Point(View.GetTilePosition(x, y, 0), isDown);
}
