/*
 * Finds a streak bird's sprite name by position, so the configured list must keep the order Pyrra,
 * Vexel, Thudra.
 */
namespace Plumora.Game.Player;

public sealed partial class GameData
{
    public string m_streakIcon = "";
    public List<string> m_streakBoostersSprites = [];

    public string? GetStreakBoosterSprite(Inventory.ItemTypes boosterType)
    {
        int position = boosterType switch
        {
            Inventory.ItemTypes.InGameBoosterPyrra => 0,
            Inventory.ItemTypes.InGameBoosterVexel => 1,
            Inventory.ItemTypes.InGameBoosterThudra => 2,
            _ => -1,
        };
        if (position < 0)
            Log.Error("GameData :: missing streak booster icon for " + boosterType);
        // An unknown type has only been logged; its -1 is still passed on here.
        return At(m_streakBoostersSprites, position);
    }
}
