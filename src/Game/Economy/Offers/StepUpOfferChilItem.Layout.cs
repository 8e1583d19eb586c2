using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class StepUpOfferChilItem
{
    private static readonly Color s_colorFrameDisable = Color.FromHex("C9C3D6");

    private Showcase m_items = null!;
    private Picture m_frame = null!;
    private Picture m_overlay = null!;
    private SceneObject m_arrowGroup = null!;
    private Button m_buyButton = null!;
    private Label m_buttonText = null!;
    private SceneObject m_gemPrice = null!;
    private Label m_gemPriceText = null!;
    private Label m_unlockText = null!;
    private SceneObject? m_discount;
    private Label? m_discountPercentageText;
    private Label? m_origPriceText;

    public static Template LockTemplate { get; } = new("Locked step", static made => Dress(made, isLocked: true, isForMoney: false), isRect: true);

    public static Template NonIapTemplate { get; } = new("Step", static made => Dress(made, isLocked: false, isForMoney: false), isRect: true);

    public static Template NormalIapTemplate { get; } = new("Store step", static made => Dress(made, isLocked: false, isForMoney: true), isRect: true);

    private static void Dress(SceneObject made, bool isLocked, bool isForMoney)
    {
        var cell = made.Add<StepUpOfferChilItem>();
        var face = made.AddBox("Card").Fill(40, 0, 40, 0);
        cell.m_arrowGroup = face.AddPicture("Next", "icons/arrow").Anchor(0.5f, 0).Sized(70, 70).At(0, -18).Object;
        cell.m_arrowGroup.Transform.LocalAngle = -90;
        cell.m_frame = face.AddPicture("Frame", isForMoney ? "shop/tile_gold" : "shop/tile").Fill();
        cell.m_items = Showcase.AddTo(face, 760, isForMoney ? 500 : 330, areGemsAbove: false).Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -28);
        cell.m_overlay = face.AddPicture("Taken", "shop/tile", Color.White.WithAlpha(0)).Fill().Hidden();
        cell.m_overlay.Object.AddPicture("Tick", "ui/check").Sized(150, 150).At(0, 60);
        if (isLocked)
        {
            face.AddPicture("Shade", "shop/tile", Color.FromHex("B7A9D9").WithAlpha(0.35f)).Fill();
            var strip = face.AddPicture("Strip", "ui/counter").Anchor(0.5f, 0).Sized(700, 96).At(24, 90).Object;
            strip.AddPicture("Lock", "icons/lock").Anchor(0, 0.5f).Sized(136, 136).At(8, 10);
            cell.m_unlockText = strip.AddText("Text", "", 42, Kit.Cream).Fill(86, 10, 36, 10);
            cell.m_unlockText.BestFit = true;
            return;
        }

        cell.m_buyButton = face.AddTextButton("Buy", "", cell.OnClickPurchase, "green", 440).Anchor(0.5f, 0).At(0, 92);
        cell.m_buyButton.IsMain = false;
        cell.m_buyButton.IgnoresSwipes = true;
        var content = cell.m_buyButton.Content!.Object;
        cell.m_buttonText = content.Find("Text")!.Get<Label>()!;
        cell.m_gemPrice = content.AddBox("Gems").Fill(80, 26, 80, 14).Hidden();
        cell.m_gemPrice.AddPicture("Gem", "icons/gem").Anchor(0, 0.5f).Sized(92, 92).At(60, 0);
        cell.m_gemPriceText = cell.m_gemPrice.AddLabel("Number", "", 62).Fill(110, 4, 20, 4).Outlined(Color.FromHex("3C7A24"));
        if (!isForMoney)
            return;
        cell.m_origPriceText = face.AddLabel("Usual price", "", 44, Kit.SoftBrown).Anchor(0.5f, 0).Sized(300, 54).At(0, 200);
        cell.m_origPriceText.Object.AddPicture("Line", null, Color.FromHex("D9483B")).Sized(180, 5).Object.Transform.LocalAngle = 8;
        cell.m_discount = face.AddPicture("Discount", "ui/badge").Anchor(1, 1).Sized(176, 168).At(-50, -44).Object;
        cell.m_discountPercentageText = cell.m_discount.AddLabel("Text", "", 44, Kit.Cream).Fill(35, 38, 35, 32).Outlined(Color.FromHex("8E211C"), 5);
        cell.m_discountPercentageText.BestFit = true;
    }
}
