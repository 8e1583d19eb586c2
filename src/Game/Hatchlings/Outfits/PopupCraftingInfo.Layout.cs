using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class PopupCraftingInfo
{
    private SceneObject m_page1 = null!, m_page2 = null!;
    private Button m_buttonBlue = null!, m_buttonGreen = null!;
    private Label m_titleText = null!;
    private Label m_textCraftMaterial = null!;
    private UIFlyingObject m_flyingCraftMaterial = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupCraftingInfo>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 34);
        var pages = made.AddPicture("Pages", "ui/panel_inner").Sized(800, 470).Object;
        popup.m_page1 = AddPage(pages, "Sewing", "TID_INTRO_CRAFTING_TEXT", ["icons/crafting_token", "icons/arrow", "icons/outfit"]);
        popup.m_page2 = AddPage(pages, "Thanks", "TID_INTRO_CRAFTING_TEXT_COMPENSATION", ["icons/outfit", "icons/arrow", "icons/crafting_token"]);
        var tokens = AddTokens(made, out popup.m_textCraftMaterial);
        popup.m_flyingCraftMaterial = tokens.Add(new UIFlyingObject
        {
            m_template = new Template("Token", static token => token.AddPicture("Icon", "icons/crafting_token").Sized(96, 96), isRect: true),
            m_sourceTransform = tokens.Rect,
            m_spawnDelay = 0.08f,
            SpawnCount = 8,
        });
        popup.m_buttonBlue = made.AddTextButton("Next", "TID_BUTTON_CONTINUE", popup.OnNextTapped, "blue", 480);
        popup.m_buttonGreen = made.AddTextButton("Done", "TID_BTN_CLAIM", popup.OnNextTapped, "green", 480);
        popup.m_titleText = made.AddTitle("TID_INTRO_CRAFTING_TITLE", 880);
    });

    private static SceneObject AddPage(SceneObject pages, string name, string textId, string[] icons)
    {
        var page = pages.AddBox(name).Fill();
        page.AddPicture("Glow", "ui/glow", Color.FromHex("FFE9B0")).Sized(820, 480).At(0, 70);
        for (int i = 0; i < icons.Length; i++)
        {
            bool isArrow = i == 1;
            page.AddPicture(icons[i], icons[i], isArrow ? Kit.Brown : Color.White).Sized(isArrow ? 100 : 210, isArrow ? 100 : 210).At((i - 1) * 230, 80);
        }

        var text = page.AddText("Text", textId, 46, Kit.Brown).Span(0, 0, 1, 0, 44, 26, 44, -176);
        text.BestFit = true;
        return page;
    }

    private static SceneObject AddTokens(SceneObject parent, out Label number)
    {
        var tokens = parent.AddPicture("Tokens", "ui/counter").Sized(360, 100).Object;
        tokens.AddPicture("Icon", "icons/crafting_token").Anchor(0, 0.5f).At(46, 2).Sized(128, 128);
        number = tokens.AddLabel("Number", "", 62, Kit.Cream).Fill(108, 12, 30, 10).Outlined(Kit.Brown, 7);
        number.BestFit = true;
        return tokens;
    }
}
