using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

public sealed partial class AreaBar
{
    private const float BarHeight = 50;
    private const float BarEnd = 40;

    private static readonly Color s_darkText = Color.FromHex("4A3326");

    private readonly float m_barFillDuration = 1;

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
        var made = parent.AddBox("Area").Sized(width, 210);
        var bar = made.Add(new AreaBar { m_mode = DisplayMode.Scaled });
        bar.m_areaBar = made.AddPicture("Plate", "island/area_plate").Fill(0, 44, 0, 0);
        bar.m_areaTitle = made.AddText("Title", "TID_LEVELS", 50, Kit.Cream).Anchor(0.5f, 1).At(0, -44).Sized(width - 200, 62).Outlined(s_darkText, 6);
        bar.m_areaTitle.BestFit = true;
        bar.m_areaTitle.Wrap = false;
        bar.AddFill(made, width - 150).Anchor(0.5f, 0).At(0, 82);
        var way = bar.m_containerHatchlings.Object.Parent!.AddBox("Way").Fill(BarEnd, 0, BarEnd, 0);
        bar.m_hatchlingBarArrow = way.AddPicture("Here", "island/here").Anchor(0, 0.5f).Pivot(0.5f, 0).At(0, 14).Rect;
        bar.m_complete = made.AddBox("Complete").Anchor(0.5f, 0).At(0, 84).Sized(260, 80).Hidden();
        bar.m_complete.AddPicture("Tick", "icons/check").Sized(92, 92);
        return bar;
    }

    /// <summary>On the card of a room.</summary>
    public static AreaBar AddToCard(SceneObject card, float width)
    {
        var made = card.AddBox("Area").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 0).Sized(width, 190);
        var bar = made.Add(new AreaBar { m_mode = DisplayMode.Scaled });
        bar.m_header = made.AddPicture("Plate", "island/area_plate").Fill(0, 0, 0, 20);
        bar.m_areaTitle = made.AddText("Title", "TID_LEVELS", 54, Kit.Cream).Anchor(0, 1).Pivot(0, 0.5f).At(52, -64).Sized(width - 420, 66).Outlined(s_darkText, 6);
        bar.m_areaTitle.Align = TextAlign.Left;
        bar.m_levelsText = made.AddLabel("Levels", "", 40, Kit.Cream).Anchor(1, 1).Pivot(1, 0.5f).At(-52, -66).Sized(330, 56).Outlined(s_darkText, 5);
        bar.m_levelsText.Align = TextAlign.Right;
        bar.m_areaTitle.BestFit = bar.m_levelsText.BestFit = true;
        bar.m_areaTitle.Wrap = bar.m_levelsText.Wrap = false;
        bar.AddFill(made, width - 160).Anchor(0.5f, 0).At(0, 62);
        bar.m_complete = made.AddPicture("Complete", "icons/check").Anchor(1, 1).At(-40, -4).Sized(120, 120).Hidden().Object;
        return bar;
    }

    private SceneObject AddFill(SceneObject parent, float width)
    {
        var frame = parent.AddPicture("Bar", "ui/bar_back").Sized(width, BarHeight + 12).Object;
        m_progressFill = frame.AddPicture("Fill", "ui/bar_fill_green").Fill(9, 10, 9, 10);
        m_containerHatchlings = frame.AddBox("Hatchlings").Fill(BarEnd, 0, BarEnd, 0).Rect;
        m_hatchlingTemplate = ProgressBarHatchling.Template;
        return frame;
    }
}
