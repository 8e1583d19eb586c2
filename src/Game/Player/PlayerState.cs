using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>The managers that hold a player, in the order in which they need each other.</summary>
public static partial class PlayerState
{
    public static List<Template> Singletons { get; } =
    [
        Template.Of<UserPrefs>(), Template.Of<GameConfig>(), Template.Of<GameData>(), Template.Of<GameProgress>(), Template.Of<Inventory>(),
    ];
}
