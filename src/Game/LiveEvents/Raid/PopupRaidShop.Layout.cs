/*
 * Builds the raid shop's panel: the shelves list, the token counter and the covers for the guided
 * tour. Template stores in the popup's fields what the rest of the class fills or switches later.
 * The popup is the list's source, so it supplies the rows.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupRaidShop
{
    private const float Width = 1080, Height = 1580;

    /// <summary>
    /// The position in this list is the step that PrepareCanvasForOnboarding takes: 0 is the token
    /// counter, 1 the shelves.
    /// </summary>
    private readonly List<DrawLayer> m_onboardingCanvases = [];
    private RecyclingList m_list = null!;
    private Label raidTokenText = null!;
    private SceneObject m_onboardingOverlay = null!;
    private SceneObject m_onboardingOverlayNext = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupRaidShop>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.Sized(Width, Height).At(0, -40);
        made.AddPanel();
        made.AddPicture("Wall", "raid/wall").Fill(38, 42, 38, 46);
        popup.m_list = made.AddList("Shelves", padding: new(0, 20, 0, 0)).Fill(44, 56, 44, 300);
        popup.m_list.Source = popup;
        made.AddPicture("Awning", "shop/awning").FillTop(150, 20, 70);

        var tokens = made.AddPicture("Tokens", "ui/counter").Anchor(0.5f, 1).At(0, -252).Sized(330, 92).Object;
        tokens.AddPicture("Token", "pieces/token_raid").Anchor(0, 0.5f).At(40, 2).Sized(112, 112);
        popup.raidTokenText = tokens.AddLabel("Count", "", 58, Kit.Cream).Fill(90, 8, 30, 6).Outlined(Kit.Brown, 7);
        popup.raidTokenText.BestFit = true;
        popup.raidTokenText.Wrap = false;
        // The sound is played here and not in OnClickInfo, because that also runs by itself on the
        // first visit, without a press.
        var info = made.AddButton("Info", "ui/button_round", () =>
        {
            Sounds.ButtonPress();
            popup.OnClickInfo();
        }).Anchor(0, 1).At(104, -248).Sized(104, 106);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(58, 58).At(0, 5);
        made.AddTitle("TID_RAID_SHOP_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);

        popup.m_onboardingOverlay = made.AddCover("Tokens in the light", 0.62f);
        popup.m_onboardingOverlayNext = made.AddCover("Shelves in the light", 0.62f);
        // The layers start disabled, and the tour enables one at a time. Swapping the two would
        // light the wrong part.
        foreach (var lit in (SceneObject[])[tokens, popup.m_list.Object])
            popup.m_onboardingCanvases.Add(lit.Add(new DrawLayer { Layer = "Popups", Order = 1, Enabled = false }));
    });
}
