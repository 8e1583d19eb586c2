using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>The boosters as the log of play calls them.</summary>
public static class BoosterNames
{
    public static string BoosterTypeToAnalyticsString(Inventory.ItemTypes type) => type switch
    {
        Inventory.ItemTypes.PreGameBoosterPyrraAndVexel => "boost_1",
        Inventory.ItemTypes.PreGameBoosterThudra => "boost_2",
        Inventory.ItemTypes.PreGameBoosterPyrraVexelThudra => "boost_3",
        Inventory.ItemTypes.BoosterHulvar => "boost_4",
        Inventory.ItemTypes.LevelBoundInventoryItem => "boost_level_bound",
        Inventory.ItemTypes.BoosterHammer => "boost_5",
        Inventory.ItemTypes.PreGameBoosterPyrraVexelTemp => "temp_boost_1",
        Inventory.ItemTypes.PreGameBoosterPyrraThudraTemp => "temp_boost_2",
        Inventory.ItemTypes.PreGameBoosterPyrraVexelThudraTemp => "temp_boost_3",
        Inventory.ItemTypes.BoosterColorRemover => "boost_6",
        _ => type.ToString().ToLowerInvariant(),
    };
}
