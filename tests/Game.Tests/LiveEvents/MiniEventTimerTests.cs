using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class MiniEventTimerTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_countdown_follows_an_end_that_the_server_has_moved()
    {
        var info = m_stage.MakeEvent(QuestConfig.MiniEventType.Collect);
        info.endTime -= 80_000_000;
        m_stage.Tell(info);
        var label = MiniEventTimer.AddTo(new SceneObject("Button"), info.type, 30);
        m_stage.World.Step();
        Assert.StartsWith("1:46:", label.Text, StringComparison.Ordinal);
        info.endTime += 3_600_000;
        m_stage.Tell(info);
        m_stage.World.Step();
        Assert.StartsWith("2:46:", label.Text, StringComparison.Ordinal);
    }
}
