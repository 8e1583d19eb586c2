using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game;

internal static class BoostersStage
{
    /// <summary>This board as the level of this number, with the player's first move awaited.</summary>
    public static GameStage StartLevelAt(this GameStage stage, int number, string board, Action<Board.Level>? change = null) => stage.Prepare(() =>
    {
        if (GameManager.Instance == null)
            stage.Start();
        GameManager.Instance!.Levels = new LevelCatalogue([.. Enumerable.Range(1, number).Select(place =>
        {
            var level = GameStage.CreateLevel(board, change);
            level.assetName = "test" + place;
            return level;
        })]);
        GameManager.Instance.PlayLevel(number - 1);
        Assert.True(stage.WaitForInput());
        stage.World.Step();
    });

    public static void Give(this GameStage stage, Inventory.ItemTypes type, int count)
    {
        var item = stage.Inventory.GetItemsByType(type).First();
        stage.Inventory.ApplyOperation(new Inventory.OperationUse(item, item.count));
        if (count > 0)
            stage.Inventory.ApplyOperation(new Inventory.OperationAddItem(type, "", count));
    }
}
