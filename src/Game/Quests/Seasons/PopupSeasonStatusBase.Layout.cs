using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public abstract partial class PopupSeasonStatusBase
{
    private const float PageWidth = 860;
    private const float PageHeight = 830;
    private const float StageWidth = 820;
    private const float StageHeight = 590;

    private readonly List<SceneObject> pages = [];
    private ScrollView scrollRect = null!;

    /// <summary>The frame of all of them. The first page is the popup's own, the second tells how every campaign goes.</summary>
    protected static PopupTemplate Make<T>(string titleId, string stage, Action<T, SceneObject> dressFirstPage)
        where T : PopupSeasonStatusBase, new() => PopupTemplate.Of<T>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(980, spacing: 20);
        popup.scrollRect = made.AddScroll("Pages", isHorizontal: true).Sized(PageWidth, PageHeight);
        popup.scrollRect.PageSize = PageWidth;
        popup.scrollRect.Content.Object.Add(new LineLayout { FitWidth = true });
        popup.scrollSnap = popup.scrollRect.Object.Add<HorizontalScrollSnap>();
        dressFirstPage((T)popup, popup.AddPage(stage));
        popup.AddWayPage();
        popup.m_dots = made.AddRow("Dots", 22).Sized(PageWidth, 30).Object;
        var buttons = made.AddBox("Buttons").Sized(480, 148);
        popup.buttonNext = buttons.AddTextButton("Next", "TID_BUTTON_CONTINUE", popup.OnNext, "blue", 480).Object;
        popup.buttonAwesome = buttons.AddTextButton("Awesome", "TID_BUTTON_OK", popup.OnAwesome, width: 480).Object;
        popup.scrollSnap.Initialise(
            popup.scrollRect, popup.buttonNext, [.. popup.pages.Select(_ => popup.m_dots.AddPicture("Dot", "seasons/dot").Sized(26, 26))]);
        made.AddTitle(titleId, 760);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    /// <summary>What is said below the picture.</summary>
    protected static Label AddWords(SceneObject page, string textId)
    {
        var words = textId.Length > 0 ? page.AddText("Text", textId, 50, Kit.Brown) : page.AddLabel("Text", "", 50, Kit.Brown);
        words.BestFit = true;
        return words.Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 8).Sized(StageWidth - 20, PageHeight - StageHeight - 40);
    }

    protected static SceneObject StageOf(SceneObject page) => page.Find("Stage")!;

    private SceneObject AddPage(string stage)
    {
        var page = scrollRect.Content.Object.AddBox("Page").Sized(PageWidth, PageHeight);
        page.AddPicture("Stage", stage).Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -6).Sized(StageWidth, StageHeight);
        pages.Add(page);
        return page;
    }

    /// <summary>From quest to quest, each of another kind, and a chest behind each.</summary>
    private void AddWayPage()
    {
        var page = AddPage("seasons/way");
        var stage = StageOf(page);
        (string Icon, float X, float Y)[] stops =
            [("icons/quest_levels", -262, -128), ("icons/quest_digger", -92, 8), ("icons/quest_single_life_levels", 92, -74)];
        foreach (var (icon, x, y) in stops)
            stage.AddPicture("Stop", icon).At(x, y).Sized(150, 150).PreserveAspect = true;
        stage.AddPicture("Chest", "icons/chest_event").At(268, 96).Sized(230, 230).Breathing().PreserveAspect = true;
        AddWords(page, "TID_CAMPAIGN_WAY");
    }
}
