using Plumora.Game.Player;

namespace Plumora.Game.Level;

public class ThemeInfoTests
{
    [Fact]
    public void The_new_pieces_are_explained_whenever_the_quest_changes()
    {
        using var stage = new GameStage().Start();
        GameConfig.MasterConfig.ThemeMatchable_isEnabled = false;
        Assert.False(PopupThemeMatchableFTUE.ShowThemeMatchableFTUE("a"));
        GameConfig.MasterConfig.ThemeMatchable_isEnabled = true;
        Assert.Equal([true, false, true, true], new[] { "a", "a", "b", "a" }.Select(PopupThemeMatchableFTUE.ShowThemeMatchableFTUE));

        var popup = stage.Get<PopupThemeMatchableFTUE>();
        int closed = 0;
        popup.OpenPopup(() => closed++);
        Assert.True(stage.World.StepUntil(() => popup.IsOpened));
        Assert.Equal("New look, same colours!", stage.Text(popup, "Words"));
        stage.PressBack();
        Assert.True(stage.World.StepUntil(() => closed == 1));
    }
}
