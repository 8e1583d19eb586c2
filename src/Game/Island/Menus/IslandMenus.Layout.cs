using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.Island;

public sealed partial class IslandMenus
{
    public static Template Template { get; } = new("IslandMenus", static made =>
    {
        made.Add<Canvas>();
        made.Add(new DrawLayer { Layer = "Interface" });
        var menus = made.Add<IslandMenus>();
        made.Add<IslandEntryEvents>();
        menus.BuildControl = made.Add<DragLogic>();
        menus.Navigation = made.AddBox("Navigation").Fill().Add<IslandNavigation>();
        menus.CollectionButton = made.AddBox("Collection").Anchor(0, 0).Add<IslandShopButton>();
        menus.PlayButton = PlayNextLevelButton.Template.Make(made).Anchor(0.5f, 0).At(0, 230).Get<PlayNextLevelButton>()!;
    }, isRect: true);
}
