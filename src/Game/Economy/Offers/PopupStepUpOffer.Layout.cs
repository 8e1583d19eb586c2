using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class PopupStepUpOffer
{
    private const float LongestJump = 2;

    private Label m_title = null!;
    private RecyclingList m_list = null!;
    private OfferThemeItem m_theme = null!;
    private SceneObject m_blockInput = null!;
    private SceneObject m_unboxingMask = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupStepUpOffer>(static popup =>
    {
        popup.ComesFromBelow();
        popup.m_openDuration = 0.4f;
        popup.m_closeDuration = 0.28f;
        var made = popup.Object;
        made.Sized(1000, 1500);
        made.AddPanel();
        var back = made.AddPicture("Theme", "shop/offer_lilac").Fill(24, 36, 24, 22);
        popup.m_theme = back.Object.Add(new OfferThemeItem { imgTheme = back, genericTheme = "shop/offer_lilac", seasonalTheme = "shop/offer_sea" });
        made.AddPicture("Mast", null, Color.FromHex("9A6844")).Span(0.5f, 0, 0.5f, 1, -26, 30, -26, 30);
        popup.m_list = made.AddList("Steps", 34, new(0, 60, 0, 60)).Fill(36, 38, 36, 104);
        made.AddPanelFrame();
        popup.m_title = made.AddTitle("", 640);
        made.AddCloseButton(popup.OnCloseButtonPressed);
        popup.m_blockInput = made.AddBox("Moving").Fill().Blocking().Hidden();
        popup.m_unboxingMask = made.AddCover("Rewards behind", 0.9f);
    });
}
