using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.LiveEvents;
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

    [Theory]
    [InlineData("2 Blocker1 2", "pieces/festival_kite", "TID_CHERRY_MATCHABLES_1")]
    [InlineData("2 ColoredLava1 2", "pieces/shell", "TID_MICRO_EVENT_COLLECTABLE1")]
    [InlineData("2 GemblockMarble5 2", "pieces/shell", "TID_MICRO_EVENT_COLLECTABLE1")]
    public void Pieces_of_a_quest_are_dressed_up_unless_a_gem_shows_their_outlines(string board, string picture, string name)
    {
        using var stage = new GameStage().Start();
        var game = GameManager.Instance!;
        (game.CurrentGamePlayMode, game.m_currentLevel) = (GamePlayMode.Event, GameStage.CreateLevel(board));
        Assert.Equal((picture, name), (GameData.Instance!.GetObjectiveMatchableIcon(TileObject.Type.Matchable1), MicroMissionLogic.GetMatchableLoc(TileObject.Type.Matchable1)));
    }
}
