using Plumora.Game.App;
using Plumora.Game.Level;

namespace Plumora.Game;

internal static class LessonsStage
{
    /// <summary>The saga's level of this number as it begins for a player, with its lesson if it has one.</summary>
    public static GameStage StartSaga(this GameStage stage, int number, bool withBirds = false) => stage.Prepare(() =>
    {
        stage.Start();
        GameManager.Instance!.IsPyrraVexelThudraActivated = withBirds;
        GameManager.Instance.PlayLevel(number - 1);
        Assert.True(stage.World.StepUntil(static () => LevelManager.Instance?.IsPlayerMoveState ?? false));
        stage.WaitForLesson();
    });

    public static void WaitForLesson(this GameStage stage)
    {
        Assert.True(stage.WaitForInput());
        Assert.True(stage.World.StepUntil(() => stage.Level.m_tutorial != null && stage.Popups is { IsGlobalInputBlocked: false, Transition.IsActive: false }));
        stage.World.Step();
    }

    public static void TapBoard(this GameStage stage, int x, int y)
    {
        stage.Point(x, y, true);
        stage.World.Step();
        stage.Point(x, y, false);
        stage.World.Step();
    }
}
