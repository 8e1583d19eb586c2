using Plumora.Engine;

namespace Plumora.Game;

public class GameStageTests
{
    [Fact]
    public void A_start_that_fails_leaves_nothing_for_the_next_test()
    {
        Assert.ThrowsAny<Exception>(() => new GameStage().StartLevel("1 2"));
        Assert.Null(Log.Sink);
        Assert.Null(World.CurrentOrNone);
    }
}
