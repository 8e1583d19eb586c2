using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The pretend shop's last question. No money changes hands.</summary>
public sealed class PopupPurchase : ServicePopup<PurchaseAnswer>
{
    private Label m_product = null!;
    private Label m_price = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPurchase>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(900, spacing: 30);
        made.AddPerchedBird("pyrra", 364, "CHEER_2");
        made.AddLitPicture("services/basket", 230);
        var line = made.AddPicture("Line", "ui/panel_inner").Sized(760, 150).Object;
        popup.m_product = line.AddLabel("Product", "", 48, Kit.Brown).Fill(36, 16, 290, 16);
        popup.m_product.Align = TextAlign.Left;
        popup.m_product.BestFit = true;
        popup.m_price = line.AddLabel("Price", "", 56, Color.White).Outlined(Color.FromHex("3C7A24")).Span(1, 0, 1, 1, -280, 16, 30, 16);
        popup.m_price.BestFit = true;
        made.AddText("Text", "TID_PURCHASE_TEXT", 46, Kit.Brown).Sized(740, 60).GrowingDown();
        made.AddAnswers("TID_BUTTON_NO", popup.OnBackButtonPress, "TID_PURCHASE_BUY", () => popup.Answer(PurchaseAnswer.Buy));
        made.AddTitle("TID_PURCHASE_TITLE");
    });

    public void Open(Billing.Product product, Action<PurchaseAnswer> answered)
    {
        m_product.Text = product.LocalizedTitle.Length > 0 ? Localizer.Localize(product.LocalizedTitle) : product.VirtualProductName;
        m_price.Text = product.Price.LocalizedPrice;
        Open(answered);
    }

    public override void OnBackButtonPress() => Answer(PurchaseAnswer.Cancel);

    public override void DebugOpen() => Open(new Billing.Product
    {
        VirtualProductName = "A handful of gems",
        LocalizedTitle = "TID_SHOP_GEMS_HANDFUL",
        VirtualProductId = "gems",
        Price = new Billing.CatalogPrice("EUR", 1_990_000, "DE", "1,99 €"),
        UsdDefaultPrice = new Billing.Price("USD", 1_990_000),
    }, static _ => { });
}
