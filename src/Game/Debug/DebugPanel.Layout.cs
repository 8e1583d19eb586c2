using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>The pages of tools above; below them the levels, or the popups.</summary>
public sealed partial class DebugPanel
{
    private const float Margin = 24;
    private const float Gap = 14;
    private const float ListsHeight = 600;

    private static readonly Color s_tabColor = Color.FromHex("FFE3A3");
    private static readonly Color s_openTabColor = Color.FromHex("FFB347");
    private static readonly Color s_toolColor = Color.FromHex("FFF3DC");
    private static readonly Color s_listColor = Color.FromHex("BFE6E0");

    private readonly SceneObject[] m_popupColumns = new SceneObject[2];
    private readonly SceneObject[] m_levelColumns = new SceneObject[2];
    private SceneObject m_tabBar = null!;
    private SceneObject m_tabPages = null!;
    private Label m_versionText = null!;

    public static Template Template { get; } = new("DebugPanel", made =>
    {
        made.Fill();
        made.AddPicture("Ground", null, Kit.Night.WithAlpha(0.94f)).Blocking().Object.Add<CoverWindow>();
        var panel = made.Add<DebugPanel>();
        var body = made.AddBox("Body").Fill(Margin, Margin, Margin, Margin);
        body.Add(new LineLayout { IsColumn = true, StretchAcross = true, Spacing = new Vector2(Gap) });

        panel.m_tabBar = AddTabBar(body, "Tabs");
        panel.m_tabPages = body.AddBox("Pages");
        panel.m_tabPages.Add(new LayoutElement { Share = 1 });
        var listBar = AddTabBar(body, "ListTabs");
        var lists = body.AddBox("Lists").Sized(0, ListsHeight);
        var levels = AddPage(listBar, lists, "Levels");
        var popups = AddPage(listBar, lists, "Popups");
        for (int i = 0; i < 2; i++)
        {
            panel.m_levelColumns[i] = AddColumn(levels, i, "LevelColumn");
            panel.m_popupColumns[i] = AddColumn(popups, i, "PopupColumn");
        }

        Show(listBar, levels);
        panel.m_versionText = body.AddLabel("Version", "", 34, Kit.Cream).Sized(0, 50);
        panel.m_versionText.BestFit = true;
    }, isRect: true, isActive: false);

    private static SceneObject AddTabBar(SceneObject body, string name)
    {
        var bar = body.AddBox(name);
        bar.Add(new GridLayout { CellSize = new Vector2(212, 64), Spacing = new Vector2(10), FitHeight = true });
        return bar;
    }

    /// <summary>A page with the button that shows it in the place of its neighbours.</summary>
    private static SceneObject AddPage(SceneObject bar, SceneObject pages, string name)
    {
        var page = pages.AddBox(name).Fill();
        AddChip(bar, name, s_tabColor, () => Show(bar, page));
        return page;
    }

    private static void Show(SceneObject bar, SceneObject page)
    {
        var pages = page.Parent!.Children;
        for (int i = 0; i < pages.Count; i++)
        {
            pages[i].SetActive(pages[i] == page);
            bar.Children[i].Get<Picture>()!.Color = pages[i] == page ? s_openTabColor : s_tabColor;
        }
    }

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
        AddWords(chip.Content!.Object, name).Fill(16, 12, 16, 6);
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
