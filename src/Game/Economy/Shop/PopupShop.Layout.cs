using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>A market stall with an awning.</summary>
public sealed partial class PopupShop
{
    private const float MoreOffersMargin = 20;

    private ScrollView m_scroller = null!;
    private LineLayout m_allContentRoot = null!;
    private Button m_moreOffersButton = null!;
    private SceneObject m_loadingOverlay = null!;
    private SceneObject m_unboxingMask = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupShop>(static popup =>
    {
        popup.ComesFromBelow();
        popup.m_openDuration = 0.4f;
        popup.m_closeDuration = 0.28f;
        popup.m_customSounds = true;
        var made = popup.Object;
        made.Sized(1056, 1560);
        made.AddPicture("Ground", "shop/ground").Anchor(0.5f, 0).Pivot(0.5f, 1).At(0, 40);
        made.AddPanel();
        popup.m_scroller = made.AddScroll("Products").Fill(34, 40, 34, 196);
        popup.m_allContentRoot = popup.m_scroller.Content.Object.Add(new LineLayout
        {
            IsColumn = true, FitHeight = true, Spacing = new(0, 26), Padding = new(0, 0, 0, 34),
        });
        popup.m_moreOffersButton = popup.m_scroller.Object.AddTextButton("More", "TID_SHOP_MORE", () =>
        {
            Sounds.ButtonPress();
            popup.ToggleAllProductsVisibility(true);
        }, "blue", 560).Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 10);
        made.AddPicture("Awning", "shop/awning").FillTop(250, -26, -44);
        made.AddPerchedBird("glint", -400, "IDLE_1").Anchor(0.5f, 0).At(-384, -84);
        made.AddTitle("TID_SHOP_TITLE", 560).Object.Parent!.At(0, -18);
        made.AddCloseButton(popup.OnBackButtonPress).At(-40, -18);
        popup.m_unboxingMask = made.AddCover("Rewards behind", 0.9f);
        popup.m_loadingOverlay = made.AddWaitingCover();
    });
}
