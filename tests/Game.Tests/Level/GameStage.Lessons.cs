using Plumora.Game.App;
using Plumora.Game.Level;

namespace Plumora.Game;

internal static class LessonsStage
{
    /// <summary>The saga's level of this number as it begins for a player, with its lesson if it has one.</summary>
    public static GameStage StartSaga(this GameStage stage, int number) => stage.Prepare(() =>
    {
        stage.Start();
        GameManager.Instance!.PlayLevel(number - 1);
        Assert.True(stage.World.StepUntil(static () => LevelManager.Instance?.IsPlayerMoveState ?? false));
        Assert.True(stage.WaitForInput());
        stage.World.StepUntil(static () => LevelManager.Instance!.m_tutorial != null, 60);
    });

    public static void TapBoard(this GameStage stage, int x, int y)
    {
        stage.Point(x, y, true);
        stage.World.Step();
        stage.Point(x, y, false);
        stage.World.Step();
    }
}
