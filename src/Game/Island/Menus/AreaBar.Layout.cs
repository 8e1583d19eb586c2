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
    private PlateLook m_plate;
    private PlateLook m_emptyPlate;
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
        var made = parent.AddBox("Area").Sized(width, 214);
        var bar = made.Add(new AreaBar { m_mode = DisplayMode.Scaled, m_emptyPlate = new PlateLook(112, 48), m_plate = new PlateLook(214, 38) });
        bar.m_areaBar = made.AddPicture("Plate", "island/area_plate").FillTop(214);
        bar.m_areaTitle = made.AddText("Title", "TID_LEVELS", 46, Kit.Cream).Anchor(0.5f, 1).Sized(width - 200, 62).Outlined(s_darkText, 6);
        bar.m_areaTitle.BestFit = true;
        bar.m_areaTitle.Wrap = false;
        bar.AddFill(made, width - 150, 86);
        bar.m_hatchlingBarArrow = AddWay(made, "Way", width - 150, 86).Object.AddPicture("Here", "island/here").Anchor(0, 0.5f).Pivot(0.5f, 0).At(0, 2).Rect;
        bar.m_complete = made.AddPicture("Complete", "icons/check").Anchor(1, 1).At(-58, -40).Sized(88, 88).Hidden().Object;
        return bar;
    }

    /// <summary>On the card of a room.</summary>
    public static AreaBar AddToCard(SceneObject card, float width)
    {
        var made = card.AddBox("Area").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 0).Sized(width, 224);
        var bar = made.Add(new AreaBar { m_mode = DisplayMode.Scaled, m_emptyPlate = new PlateLook(214, 96), m_plate = new PlateLook(214, 44) });
        bar.m_header = made.AddPicture("Plate", "island/area_plate").FillTop(214);
        bar.m_areaTitle = made.AddText("Title", "TID_LEVELS", 50, Kit.Cream).Anchor(0, 1).Pivot(0, 0.5f).At(52, 0).Sized(width - 420, 66).Outlined(s_darkText, 6);
        bar.m_areaTitle.Align = TextAlign.Left;
        bar.m_levelsText = made.AddLabel("Levels", "", 40, Kit.Cream).Anchor(1, 1).Pivot(1, 0.5f).At(-52, 0).Sized(330, 56).Outlined(s_darkText, 5);
        bar.m_levelsText.Align = TextAlign.Right;
        bar.m_areaTitle.BestFit = bar.m_levelsText.BestFit = true;
        bar.m_areaTitle.Wrap = bar.m_levelsText.Wrap = false;
        bar.AddFill(made, width - 160, 100);
        var tick = made.AddPicture("Complete", "icons/check").Anchor(1, 1).At(-22, 24).Sized(112, 112).Hidden();
        tick.Color = Color.FromHex("7CCB4A");
        bar.m_complete = tick.Object;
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

    /// <summary>Nothing stands below the name of an area that the player hasn't begun.</summary>
    private void FitPlate(bool isBegun)
    {
        var look = isBegun ? m_plate : m_emptyPlate;
        (m_areaBar ?? m_header)?.FillTop(look.Height);
        foreach (var text in (Label?[])[m_areaTitle, m_levelsText])
            text?.At(text.Rect.AnchoredPosition.X, -look.TitleDown);
    }

    private readonly record struct PlateLook(float Height, float TitleDown);
}
