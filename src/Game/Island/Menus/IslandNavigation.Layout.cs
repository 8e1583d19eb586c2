using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed partial class IslandNavigation
{
    private const float AreaWidth = 800;
    private const float AreaMargin = 34;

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
        navigation.AreaBar = AreaBar.AddStrip(made, AreaWidth).Pivot(0.5f, 1);
        navigation.PlaceAreaBar();
        var area = navigation.AreaBar.Object.Add(new Button { Travel = 5 });
        area.Clicked += navigation.OnBarClicked;
        var sides = SpanWindow.AddTo(made, "Ways");
        navigation.m_leftNavButton = AddWay(sides, "Left", 0, menus.PreviousRoom);
        navigation.m_rightNavButton = AddWay(sides, "Right", 1, menus.NextRoom);
        navigation.m_peakNavButton = AddWay(sides, "Peak", 1, menus.PeakRoom, "icons/trophy");
        return navigation;
    }

    /// <summary>Beside the game area, where a window has room for it there: below the status bar it covers the tops of houses.</summary>
    private void PlaceAreaBar()
    {
        var screen = World.Screen;
        float besideArea = (screen.WindowSize.X / screen.PixelsPerUnit - screen.Units.X) / 2;
        if (besideArea >= AreaWidth + 2 * AreaMargin)
            AreaBar.Anchor(0, 1).At(-AreaMargin - AreaWidth / 2, -AreaMargin);
        else
            AreaBar.Anchor(0.5f, 1).At(0, -154);
    }

    private static Button AddWay(SceneObject parent, string name, float side, Action clicked, string icon = "icons/arrow")
    {
        var button = parent.AddButton(name, "ui/button_round", clicked).Anchor(side, 0).At(side == 0 ? 96 : -96, 420);
        var sign = button.Content!.Object.AddPicture("Icon", icon).Sized(66, 66).At(0, 6);
        sign.FlipX = side == 0;
        return button;
    }
}
