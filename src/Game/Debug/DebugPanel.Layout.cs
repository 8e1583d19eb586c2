using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

public sealed partial class DebugPanel
{
    private const float Margin = 24;
    private const float PopupsHeight = 560;
    private const float TabsHeight = 96;

    private static readonly Color s_tabColor = Color.FromHex("FFE3A3");
    private static readonly Color s_toolColor = Color.FromHex("FFF3DC");
    private static readonly Color s_popupColor = Color.FromHex("BFE6E0");

    private SceneObject m_tabBar = null!;
    private SceneObject m_tabPages = null!;
    private readonly SceneObject[] m_popupColumns = new SceneObject[2];
    private Label m_versionText = null!;

    public static Template Template { get; } = new("DebugPanel", made =>
    {
        made.Fill();
        made.AddPicture("Ground", null, Kit.Night.WithAlpha(0.94f)).Blocking().Object.Add<CoverWindow>();
        var panel = made.Add<DebugPanel>();

        var tabs = made.AddScroll("Tabs", isHorizontal: true).FillTop(TabsHeight, Margin, Margin);
        panel.m_tabBar = tabs.Content.Object;
        panel.m_tabBar.Add(new LineLayout { Spacing = new Vector2(12), FitWidth = true });
        panel.m_tabPages = made.AddBox("Pages").Fill(Margin, PopupsHeight + 150, Margin, TabsHeight + 2 * Margin);

        var popups = made.AddBox("Popups").Span(0, 0, 1, 0, Margin, 110, Margin, -PopupsHeight - 110);
        for (int i = 0; i < 2; i++)
            panel.m_popupColumns[i] = AddColumn(popups, i, "PopupColumn");
        panel.m_versionText = made.AddLabel("Version", "", 34, Kit.Cream).Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 26).Sized(800, 50);
    }, isRect: true, isActive: false);

    /// <summary>The left or the right half of a page; it scrolls.</summary>
    private static SceneObject AddColumn(SceneObject page, int index, string name)
    {
        var view = page.AddScroll("View" + (index + 1)).Span(index * 0.5f, 0, index * 0.5f + 0.5f, 1, index * 8, 0, 8 - index * 8, 0);
        var column = view.Content.Object;
        column.Name = name + (index + 1);
        column.Add(new LineLayout { IsColumn = true, FitHeight = true, StretchAcross = true, Spacing = new Vector2(10), Padding = new Vector4(0, 30, 0, 0) });
        return column;
    }

    private static Button AddChip(SceneObject parent, string name, Color color, Action clicked)
    {
        var chip = parent.AddButton(name, "ui/chip", clicked).Sized(400, 84);
        chip.Get<Picture>()!.Color = color;
        AddWords(chip.Content!.Object, name).Fill(20, 14, 20, 8);
        return chip;
    }

    private static Label AddWords(SceneObject parent, string text)
    {
        var label = parent.AddLabel("Text", text, 36, Kit.Brown);
        label.BestFit = true;
        label.MinFontSize = 20;
        return label;
    }

    /// <summary>A line with words on the left and room for a control on the right.</summary>
    private static SceneObject AddRow(SceneObject column, string text)
    {
        var row = column.AddPicture(text, "ui/chip", s_toolColor).Sized(400, 92).Object;
        var words = AddWords(row, text).Span(0, 0, 0.5f, 1, 20, 12, 0, 6);
        words.Align = TextAlign.Left;
        return row;
    }
}
