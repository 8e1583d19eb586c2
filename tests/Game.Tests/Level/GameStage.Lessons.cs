using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game;

internal static class LessonsStage
{
    private static readonly string s_levels = Path.Combine(AppContext.BaseDirectory, "levels");

    /// <summary>A level that players get, as it begins for them, with its lesson if it has one.</summary>
    public static GameStage StartLesson(this GameStage stage, string name, Action<Board.Level>? change = null) => stage.Prepare(() =>
    {
        var level = LevelStore.Read(Path.Combine(s_levels, name + ".json"));
        change?.Invoke(level);
        stage.StartLevel(level);
        stage.WaitForInput();
        stage.World.StepUntil(static () => LevelManager.Instance!.m_tutorial != null, 300);
    });

    public static void TapBoard(this GameStage stage, int x, int y)
    {
        stage.Point(x, y, true);
        stage.World.Step();
        stage.Point(x, y, false);
        stage.World.Step();
    }
}
