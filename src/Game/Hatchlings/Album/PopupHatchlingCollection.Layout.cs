using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class PopupHatchlingCollection
{
    private const float TitleY = -232;

    /// <summary>The large card would cover half of it.</summary>
    private const float TitleAboveCardY = -194;

    private const float ListMargin = 16;
    private const float CardSpacing = 18;
    private const float WidestSpacing = 60;
    private const int MostDots = 14;
    private const float FootMargin = 184;
    private const float WidestDot = 96;
    private const float DotHeight = 88;

    private static readonly (string Name, float X, float Y, float Angle, float Scale)[] s_things =
    [
        ("yarn_coral", -920, 560, 0, 1.3f), ("button_honey", -1240, 330, 0, 1), ("pencil", -980, -40, 64, 1.2f), ("button_plum", -760, -420, 0, 1.1f),
        ("yarn_teal", -1240, -640, 0, 1.1f), ("scissors", 940, 420, 30, 1.35f), ("button_plum", 1290, 690, 0, 1.2f), ("yarn_teal", 1220, -60, 0, 1.4f),
        ("button_honey", 830, -180, 0, 1), ("yarn_coral", 960, -700, 0, 1),
    ];

    private readonly string m_audioOnOpenCollectionSparkle = "ui_menuopen_sparkle";
    private readonly Color m_defaultTabColor = Color.FromHex("C9B08C");
    private readonly Button[] m_pageDots = new Button[MostDots];

    private Picture[] m_colorChangeList = [];
    private ScrollView m_scrollRect = null!;
    private SceneObject m_scrollContentNormal = null!;
    private Button m_closeButton = null!;
    private Label m_roomTitle = null!;
    private Button m_prevCardButton = null!, m_nextCardButton = null!;
    private Button m_scrollUpButton = null!, m_scrollDownButton = null!;
    private SceneObject m_pageFoot = null!;
    private Label m_pageText = null!;
    private Label m_hatchlingNumberText = null!, m_outfitNumberText = null!, m_bonusNumberText = null!;
    private Button m_mainTab = null!, m_seasonTab = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupHatchlingCollection>(static popup =>
    {
        popup.m_isFullScreen = true;
        popup.ComesFromBelow();
        popup.m_moveInEasing = Ease.OutCubic;
        popup.m_overlayType = PopupManager.OverlayType.None;
        var made = popup.Object.Fill();
        var table = made.AddPicture("Table").Blocking();
        table.Object.Add<CoverWindow>();
        var cloth = made.AddPicture("Cloth", "album/cloth");
        cloth.Object.Add<CoverWindow>();
        AddThingsAround(made);

        var book = made.AddBox("Book").Span(0.5f, 0, 0.5f, 1, -562, 26, -562, 236);
        popup.m_mainTab = popup.AddTab(book, "Island", "icons/home", 0, 24, false);
        popup.m_seasonTab = popup.AddTab(book, "Seasons", "icons/calendar", 1, -24, true);
        var cover = book.AddPicture("Cover", "album/cover").Fill();
        book.AddPicture("Paper", "album/page").Fill(20, 26, 20, 20);
        popup.m_colorChangeList = [table, cover];
        popup.AddTotals(book);

        popup.m_scrollRect = book.AddScroll("Hatchlings").Fill(40, 176, 40, 120);
        popup.m_scrollRect.Scrolled += popup.UpdateVerticalArrowVisibility;
        popup.m_scrollContentNormal = popup.m_scrollRect.Content.Object;
        popup.m_scrollContentNormal.Add(new LineLayout
        {
            IsColumn = true, FitHeight = true, Spacing = new Vector2(CardSpacing), Padding = new Vector4(0, ListMargin, 0, ListMargin), Alignment = new Vector2(0.5f, 1),
        });
        popup.m_scrollUpButton = AddArrow(book, "Up", 90, () => popup.OnUpDownArrow(true)).Anchor(0.5f, 1).At(0, -176).Scaled(0.8f);
        popup.m_scrollDownButton = AddArrow(book, "Down", -90, () => popup.OnUpDownArrow(false)).Anchor(0.5f, 0).At(0, 224).Scaled(0.8f);
        popup.AddFoot(book);

        popup.m_roomTitle = made.AddTitle("", 730);
        var ribbon = popup.m_roomTitle.Object.Parent!.Anchor(0.5f, 1).At(0, TitleY);
        ribbon.Get<TitleRibbon>()!.MostWidth = 800;
        popup.m_closeButton = made.AddButton("Close", "ui/close", popup.OnCloseButtonPressed).Anchor(0.5f, 1).At(500, -74);
    });

    /// <summary>A wide window shows more of the table, and who has been sewing there.</summary>
    private static void AddThingsAround(SceneObject made)
    {
        foreach (var (name, x, y, angle, scale) in s_things)
            made.AddPicture(name, "album/" + name).At(x, y).Scaled(scale).Transform.LocalAngle = angle;
    }

    private Button AddTab(SceneObject book, string name, string icon, float side, float x, bool season)
    {
        var tab = book.AddButton(name, "album/tab", () => ShowSeason(season)).Anchor(side, 1).Pivot(side, 0).At(x, -34).Sized(166, 124);
        tab.Content!.Object.AddPicture("Icon", icon).At(0, 10).Sized(78, 78);
        return tab;
    }

    private void AddTotals(SceneObject book)
    {
        var totals = book.AddRow("Totals", 26).FillTop(72, 60, 54).Object;
        m_hatchlingNumberText = AddTotal(totals, "Hatchling total", "icons/hatchling", 260);
        m_outfitNumberText = AddTotal(totals, "Outfit total", "icons/outfit", 260);
        m_bonusNumberText = AddTotal(totals, "Bonus total", "icons/outfit_bonus", 220);
    }

    private static Label AddTotal(SceneObject totals, string name, string icon, float width)
    {
        var total = totals.AddPicture(name, "ui/chip").Sized(width, 66).Object;
        total.AddPicture("Icon", icon).Anchor(0, 0.5f).At(38, 2).Sized(74, 74);
        var label = total.AddLabel("Number", "", 42, Kit.Brown).Fill(78, 8, 18, 6);
        label.Wrap = false;
        label.BestFit = true;
        return label;
    }

    private void AddFoot(SceneObject book)
    {
        m_prevCardButton = AddArrow(book, "Previous", 180, OnLeftArrow).Anchor(0, 0).At(112, 104);
        m_nextCardButton = AddArrow(book, "Next", 0, OnRightArrow).Anchor(1, 0).At(-112, 104);
        m_pageFoot = book.AddBox("Foot").Span(0, 0, 1, 0, FootMargin, 34, FootMargin, -168);
        m_pageText = m_pageFoot.AddLabel("Page", "", 44, Kit.SoftBrown).Span(0, 0.5f, 1, 1);
        var dots = m_pageFoot.AddRow("Dots", 0).Span(0, 0, 1, 0.6f).Object;
        for (int i = 0; i < m_pageDots.Length; i++)
        {
            int dot = i;
            var place = dots.AddBox("Dot");
            var look = place.AddPicture("Look", "album/dot").Sized(30, 30);
            m_pageDots[i] = place.Add(new Button { Content = look.Rect, Travel = 0 });
            m_pageDots[i].Clicked += () => OnPageDotChanged(dot);
        }
    }

    private static Button AddArrow(SceneObject book, string name, float angle, Action clicked)
    {
        var button = book.AddButton(name, "ui/button_round", clicked);
        button.Content!.Object.AddPicture("Arrow", "icons/arrow").At(0, 6).Sized(70, 70).Transform.LocalAngle = angle;
        return button;
    }

    /// <summary>Few cards share the page among them, instead of leaving its end empty.</summary>
    private void SpreadCards()
    {
        var column = m_scrollContentNormal.Get<LineLayout>()!;
        int count = m_currentHatchlings.Count;
        float free = m_scrollRect.Rect.Height - count * CollectionScreenHatchling.CardHeight;
        bool isRoomy = free > (count - 1) * CardSpacing + 2 * ListMargin;
        column.Spacing = new Vector2(isRoomy ? Math.Min(free / (count + 1), WidestSpacing) : CardSpacing);
        float margin = isRoomy ? (free - (count - 1) * column.Spacing.Y) / 2 : ListMargin;
        column.Padding = new Vector4(0, margin, 0, margin);
    }

    private void UpdateColorTheme(Color color)
    {
        foreach (var picture in m_colorChangeList)
            picture.Color = color;
        m_mainTab.Get<Picture>()!.Color = m_currentTabMode == TabMode.Normal ? color : m_defaultTabColor;
        m_seasonTab.Get<Picture>()!.Color = m_currentTabMode == TabMode.Seasonal ? color : m_defaultTabColor;
    }
}
