using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

public sealed class DebugPanelTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_cheat_builds_have_the_panel_and_it_can_be_touched_at_any_time(bool hasCheats)
    {
        using var world = new World { OnFault = (_, fault) => throw fault };
        LaunchOptions.Set(hasCheats ? ["--cheats"] : []);
        int touches = 0;
        DebugPanel.Template = new Template("DebugPanel", made =>
        {
            made.AddButton("Win", "icons/gear", () => touches++).Sized(100, 100);
            made.Add<DebugPanel>();
        }, isRect: true);
        var manager = PopupManager.Template.Make().Get<PopupManager>()!;
        Assert.Equal(hasCheats, manager.DebugPanel != null);
        Assert.False(manager.DebugPanelVisible);

        manager.ToggleDebugPanel();
        manager.GetGlobalInputLock();
        world.StepSeconds(0.1);
        Assert.Equal(hasCheats, manager.DebugPanelVisible);
        var middle = Camera.Main.WorldToScreen(Vector3.Zero);
        foreach (bool isDown in (bool[])[true, false])
        {
            world.Input.SetPointer(new Vector2(middle.X, middle.Y), isDown);
            world.Step();
        }

        Assert.Equal(hasCheats ? 1 : 0, touches);
    }
}
