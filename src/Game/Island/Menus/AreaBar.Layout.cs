using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

public sealed partial class AreaBar
{
    private const float BarHeight = 62;
    private const float BarEnd = 40;

    private static readonly Color s_darkText = Color.FromHex("4A3326");

    private readonly float m_barFillDuration = 0.8f;

    private DisplayMode m_mode;
    private Picture m_progressFill = null!;
    private UIRect m_containerHatchlings = null!;
    private Label? m_areaTitle;
    private Label? m_levelsText;
    private Picture? m_areaBar;
    private Picture? m_header;
    private SceneObject? m_complete;
    private UIRect? m_hatchlingBarArrow;
    private Template? m_hatchlingTemplate;

    /// <summary>In the sky of the room that the player is in.</summary>
    public static AreaBar AddStrip(SceneObject parent, float width)
    {
        var made = parent.AddBox("Area").Sized(width, 226);
        var bar = made.Add(new AreaBar { m_mode = DisplayMode.Scaled });
        bar.m_areaBar = made.AddPicture("Plate", "island/area_plate").Fill(0, 30, 0, 0);
        bar.m_areaTitle = made.AddText("Title", "TID_LEVELS", 50, Kit.Cream).Anchor(0.5f, 1).At(0, -44).Sized(width - 200, 62).Outlined(s_darkText, 6);
        bar.m_areaTitle.BestFit = true;
        bar.m_areaTitle.Wrap = false;
        bar.AddFill(made, width - 150, 106);
        bar.m_hatchlingBarArrow = AddWay(made, "Way", width - 150, 106).Object.AddPicture("Here", "island/here").Anchor(0, 0.5f).Pivot(0.5f, 0).At(0, 14).Rect;
        bar.m_complete = made.AddPicture("Complete", "icons/check").Anchor(1, 1).At(-64, -50).Sized(96, 96).Hidden().Object;
        return bar;
    }

    /// <summary>On the card of a room.</summary>
    public static AreaBar AddToCard(SceneObject card, float width)
    {
        var made = card.AddBox("Area").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 0).Sized(width, 216);
        var bar = made.Add(new AreaBar { m_mode = DisplayMode.Scaled });
        bar.m_header = made.AddPicture("Plate", "island/area_plate").Fill(0, 0, 0, 20);
        bar.m_areaTitle = made.AddText("Title", "TID_LEVELS", 54, Kit.Cream).Anchor(0, 1).Pivot(0, 0.5f).At(52, -64).Sized(width - 420, 66).Outlined(s_darkText, 6);
        bar.m_areaTitle.Align = TextAlign.Left;
        bar.m_levelsText = made.AddLabel("Levels", "", 40, Kit.Cream).Anchor(1, 1).Pivot(1, 0.5f).At(-52, -66).Sized(330, 56).Outlined(s_darkText, 5);
        bar.m_levelsText.Align = TextAlign.Right;
        bar.m_areaTitle.BestFit = bar.m_levelsText.BestFit = true;
        bar.m_areaTitle.Wrap = bar.m_levelsText.Wrap = false;
        bar.AddFill(made, width - 160, 78);
        bar.m_complete = made.AddPicture("Complete", "icons/check").Anchor(1, 1).At(-40, -4).Sized(120, 120).Hidden().Object;
        return bar;
    }

    private void AddFill(SceneObject parent, float width, float height)
    {
        var frame = parent.AddPicture("Bar", "ui/bar_back").Anchor(0.5f, 0).At(0, height).Sized(width, BarHeight).Object;
        m_progressFill = frame.AddPicture("Fill", "ui/bar_fill_green").Fill(9, 10, 9, 10);
        m_containerHatchlings = AddWay(parent, "Hatchlings", width, height);
        m_hatchlingTemplate = ProgressBarHatchling.Template;
    }

    /// <summary>As long as what can be filled, so that a place on it is a level.</summary>
    private static UIRect AddWay(SceneObject parent, string name, float width, float height) =>
        parent.AddBox(name).Anchor(0.5f, 0).At(0, height).Sized(width - 2 * BarEnd, BarHeight).Rect;
}
