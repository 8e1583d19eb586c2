using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Debug;

public sealed class DebugPanelTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_cheat_builds_have_the_panel_and_it_can_be_touched_at_any_time(bool hasCheats)
    {
        using var stage = new GameStage();
        int touches = 0;
        DebugPanel.Template = new Template("DebugPanel", made =>
        {
            made.AddButton("Win", "icons/gear", () => touches++).Sized(100, 100);
            made.Add<DebugPanel>();
        }, isRect: true);
        stage.Start(hasCheats ? ["--cheats"] : []);
        var manager = stage.Popups;
        Assert.Equal(hasCheats, manager.DebugPanel != null);
        Assert.False(manager.DebugPanelVisible);

        manager.ToggleDebugPanel();
        manager.GetGlobalInputLock();
        stage.World.StepSeconds(0.1);
        Assert.Equal(hasCheats, manager.DebugPanelVisible);
        stage.Tap(Vector3.Zero);
        Assert.Equal(hasCheats ? 1 : 0, touches);
    }
}
