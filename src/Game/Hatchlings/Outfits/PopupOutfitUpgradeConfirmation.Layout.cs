using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class PopupOutfitUpgradeConfirmation
{
    private Label m_craftingPrice = null!;
    private Label m_hardCurrencyPrice = null!;
    private Picture m_outfitIcon = null!;
    private SceneObject[] m_frames = [];

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupOutfitUpgradeConfirmation>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(860, spacing: 34);
        var stage = made.AddBox("Outfit").Sized(600, 340);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFDF8E")).Sized(560, 560).Object.Add(new Spin { DegreesPerSecond = -14 });
        var frame = stage.AddPicture("Back", "album/card").Sized(280, 280);
        popup.m_outfitIcon = frame.Object.AddPicture("Icon", "icons/outfit").Sized(230, 230).Breathing(0.04f, 0.9f);
        popup.m_outfitIcon.PreserveAspect = true;
        popup.m_frames = OutfitPedestal.AddFrames(frame.Object, 1.2f);
        made.AddText("Text", "TID_OUTFIT_UPGRADE_TEXT", 50, Kit.Brown).Sized(720, 60).GrowingDown();
        var prices = made.AddRow("Prices", 40).Sized(720, 92).Object;
        popup.m_craftingPrice = AddPrice(prices, "Tokens", "icons/crafting_token");
        popup.m_hardCurrencyPrice = AddPrice(prices, "Coins", "icons/coin");
        made.AddTextButton("Ok", "TID_BUTTON_YES", popup.OkTapped, "green", 480).Breathing();
        made.AddCloseButton(popup.OnCloseButtonPressed);
        made.AddTitle("TID_OUTFIT_UPGRADE_TITLE", 760);
    });

    private static Label AddPrice(SceneObject prices, string name, string icon)
    {
        var back = prices.AddPicture(name, "ui/counter").Sized(290, 84).Object;
        back.AddPicture("Icon", icon).Anchor(0, 0.5f).At(40, 0).Sized(96, 96);
        var label = back.AddLabel("Number", "", 50, Kit.Cream).Fill(90, 10, 24, 8).Outlined(Kit.Brown, 6);
        label.BestFit = true;
        label.Wrap = false;
        return label;
    }
}
