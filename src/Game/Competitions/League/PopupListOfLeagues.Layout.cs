using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class PopupListOfLeagues
{
    private SceneObject m_content = null!;
    private ScrollView m_scrollRect = null!;
    private Button m_buttonMore = null!, m_closeButton = null!;
    private Label m_buttonMoreText = null!, m_promotionDescription = null!, m_titleText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupListOfLeagues>(static popup =>
    {
        popup.m_hideStatusBar = true;
        popup.ComesFromBelow();
        var made = popup.Object.Sized(1000, 1600).At(0, -50);
        made.AddPanel();
        var sky = made.AddPicture("Sky", "leagues/sky").Fill(44, 240, 44, 110).Object;
        popup.m_scrollRect = sky.AddScroll("Leagues").Fill(0, 14, 0, 14);
        popup.m_content = popup.m_scrollRect.Content.Object;
        // Room above the highest, so that it can stand where the eye is.
        popup.m_content.Add(new LineLayout { IsColumn = true, FitHeight = true, Spacing = new Vector2(24), Padding = new Vector4(0, 240, 0, 330) });
        var words = made.AddPicture("Words", "ui/chip").Anchor(0.5f, 1).At(0, -190).Sized(860, 118).Object;
        popup.m_promotionDescription = words.AddLabel("Description", "", 48, Kit.Brown).Fill(36, 10, 36, 6);
        popup.m_promotionDescription.BestFit = true;
        popup.m_promotionDescription.Wrap = false;
        popup.m_buttonMore = made.AddTextButton("More", "TID_BTN_MORE", popup.OnButtonMore, width: 480).Anchor(0.5f, 0).At(0, 140);
        popup.m_buttonMoreText = popup.m_buttonMore.Content!.Object.Find("Text")!.Get<Label>()!;
        popup.m_titleText = made.AddTitle("TID_TITLE_LEAGUES", 760);
        popup.m_closeButton = made.AddCloseButton(popup.OnCloseButtonPressed);
    });
}
