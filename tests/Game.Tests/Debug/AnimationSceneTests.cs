namespace Plumora.Game.Debug;

public sealed class AnimationSceneTests
{
    [Fact]
    public void Every_figure_raises_what_the_board_waits_for()
    {
        using var stage = new GameStage();
        stage.Start("--scene", AnimationScene.SceneName);
        var (before, said) = (Log.Sink, new List<string>());
        Log.Sink = (severity, line) =>
        {
            said.Add(line);
            before?.Invoke(severity, line);
        };
        App.FirstScreen.Open();
        for (int i = 0; i < 60; i++)
            stage.World.Step(0.1);
        Assert.Matches("[1-9][0-9]+$", said.Single(static line => line.Contains("total events awaited = ", StringComparison.Ordinal)));
        Assert.Single(said, static line => line.Contains("all events OK", StringComparison.Ordinal));
        Assert.Empty(stage.Errors);
    }
}
