using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>The managers that hold a player, in the order in which they need each other.</summary>
public static partial class PlayerState
{
    public static List<Template> Singletons { get; } =
    [
        new("UserPrefs", made => made.Add<UserPrefs>()),
        new("GameConfig", made => made.Add<GameConfig>()),
        new("GameData", made => made.Add<GameData>()),
        new("GameProgress", made => made.Add<GameProgress>()),
        new("Inventory", made => made.Add<Inventory>()),
    ];
}
