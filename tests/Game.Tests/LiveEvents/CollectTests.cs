using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class CollectTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Who_would_lose_nothing_but_sand_is_asked_first()
    {
        m_stage.Tell(m_stage.MakeEvent(QuestConfig.MiniEventType.Collect));
        GameConfig.Instance!.SetData("""{"livesEnabledAtLevel": 99}""");
        GameManager.Instance!.AddTokenAmount(2);
        bool isLost = false;
        m_stage.Get<PopupOutOfTurns>().Open(new GameConfig.ExtraTurnsInfo(), null, null, () => isLost = true, null);
        var popup = m_stage.WaitFor<PopupOutOfTurns>();
        m_stage.PressBack();
        m_stage.World.StepSeconds(4);
        Assert.Equal(("-2", false), (m_stage.Text(popup, "Sand(Clone)"), isLost));
        m_stage.PressBack();
        m_stage.World.StepSeconds(0.3);
        Assert.False(popup.Object.FindDeep("Sand(Clone)")!.ActiveSelf);
        m_stage.World.StepSeconds(5);
        Assert.True(isLost);
    }

    [Fact]
    public void The_bar_counts_from_the_last_chest()
    {
        var castle = m_stage.MakeEvent(QuestConfig.MiniEventType.Collect);
        (castle.tokens, castle.baseTier, castle.baseTierAmount, castle.progressStart, castle.progressEnd) = (32, 1, 4, 32, 80);
        m_stage.Tell(castle);
        m_stage.Get<PopupMiniEventCollect>().Open("", -2);
        var popup = m_stage.WaitFor<PopupMiniEventCollect>();
        Assert.Equal("0/48", popup.Object.GetBelow<UIProgressBar>()!.m_progressText!.Text);
    }

    [Fact]
    public void Each_castle_is_explained_once_whatever_was_collected()
    {
        var castle = m_stage.MakeEvent(QuestConfig.MiniEventType.Collect);
        castle.tokens = 12;
        m_stage.Tell(castle);
        Assert.True(Explains());
        m_stage.TellAgain();
        Assert.False(Explains());
        (castle.startTime, castle.tokens) = (castle.startTime + 1, 0);
        m_stage.Tell(castle);
        Assert.True(Explains());
        Assert.False(Explains());
    }

    private bool Explains()
    {
        m_stage.Popups.StartRoutine(m_stage.Popups.PopupScheduler.CollectEvent());
        bool isShown = m_stage.Popups.IsPopupOpen<PopupCollectTokenInfo>();
        m_stage.World.StepSeconds(1);
        m_stage.Popups.CloseAllPopups();
        m_stage.World.StepSeconds(1);
        return isShown;
    }
}
