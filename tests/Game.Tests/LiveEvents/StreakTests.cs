using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public class StreakTests
{
    [Fact]
    public void A_streaks_birds_come_strongest_first_and_before_any_move()
    {
        using var stage = new GameStage().StartLevel(GameStage.OneMove);
        GameManager.Instance!.m_currentStreakBenefit = new StreakBenefitInfo
        {
            boosters = [Inventory.ItemTypes.InGameBoosterPyrra, Inventory.ItemTypes.InGameBoosterThudra],
        };
        Assert.True(stage.World.StepUntil(() => stage.Popups.IsPopupOpen<PopupSplashLevelObjectives>()));
        stage.Get<PopupSplashLevelObjectives>().Close();
        var order = new List<TileObject.Type>();
        Assert.True(stage.World.StepUntil(
            () =>
            {
                stage.View.ForEachTileObject((piece, _) =>
                {
                    if (piece.IsHero && !order.Contains(piece.TileObjectType))
                        order.Add(piece.TileObjectType);
                });
                return stage.View.HasCompletedStreakIntro;
            }, 1200));
        Assert.Equal([TileObject.Type.Hero2, TileObject.Type.Hero1], order);
        Assert.True(stage.WaitForInput());
        Assert.Null(GameHUD.Instance!.Object.Find("Greeting"));
        Assert.Empty(stage.Errors);
    }
}
