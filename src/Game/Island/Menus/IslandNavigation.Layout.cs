using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed partial class IslandNavigation
{
    private const float AreaWidth = 800;

    private Button m_leftNavButton = null!;
    private Button m_rightNavButton = null!;
    private Button m_peakNavButton = null!;
    private UIRect m_swipeArea = null!;

    public AreaBar AreaBar { get; private set; } = null!;

    public static IslandNavigation AddTo(SceneObject parent, IslandMenus menus)
    {
        var made = parent.AddBox("Navigation").Fill();
        var navigation = made.Add<IslandNavigation>();
        navigation.m_swipeArea = made.AddBox("Swipe").Fill(0, 300, 0, 200).Rect;
        navigation.AreaBar = AreaBar.AddStrip(made, AreaWidth).Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -158);
        var area = navigation.AreaBar.Object.Add(new Button { Travel = 5 });
        area.Clicked += navigation.OnBarClicked;
        navigation.m_leftNavButton = AddWay(made, "Left", 0, menus.PreviousRoom);
        navigation.m_rightNavButton = AddWay(made, "Right", 1, menus.NextRoom);
        navigation.m_peakNavButton = AddWay(made, "Peak", 1, menus.PeakRoom, "icons/trophy");
        return navigation;
    }

    private static Button AddWay(SceneObject parent, string name, float side, Action clicked, string icon = "icons/arrow")
    {
        var button = parent.AddButton(name, "ui/button_round", clicked).Anchor(side, 0).At(side == 0 ? 96 : -96, 420);
        var sign = button.Content!.Object.AddPicture("Icon", icon).Sized(66, 66).At(0, 6);
        sign.FlipX = side == 0;
        return button;
    }
}
