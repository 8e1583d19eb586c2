using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class ShopItem
{
    private const int Slots = 7;

    private Label? m_nameLabel;
    private Label? m_priceLabel;
    private Picture? m_background;
    private Picture? m_goldBackground;
    private Label? m_extraGemText;
    private SceneObject? m_ribbonMostPopular;
    private SceneObject? m_ribbonBestValue;
    private SceneObject? m_ribbonFirstTimePurchase;

    /// <summary>For gems and up to six other things.</summary>
    public static Template LargeTemplate { get; } = new("Product", static made => Dress(made, 470, Slots), isRect: true);

    /// <summary>For gems alone.</summary>
    public static Template SmallTemplate { get; } = new("Gems", static made => Dress(made, 240, 1), isRect: true);

    private static void Dress(SceneObject made, float height, int slots)
    {
        made.Sized(980, height);
        var item = made.Add<ShopItem>();
        var face = made.AddBox("Content").Fill();
        item.m_background = face.AddPicture("Back", "ui/panel_inner").Fill();
        item.m_goldBackground = face.AddPicture("Gold", "ui/panel").Fill().Hidden();
        bool isSmall = slots == 1;
        item.m_nameLabel = face.AddText("Name", "", 54, Kit.Brown).Anchor(0, 1).Pivot(0, 1).At(isSmall ? 236 : 44, isSmall ? -46 : -34)
            .Sized(isSmall ? 400 : 560, 70);
        item.m_nameLabel.Align = TextAlign.Left;
        item.m_nameLabel.BestFit = true;
        item.m_extraGemText = face.AddLabel("Extra", "", 42, Color.FromHex("B0478A")).Anchor(0, 1).Pivot(0, 1)
            .At(isSmall ? 236 : 44, isSmall ? -120 : -98).Sized(400, 52);
        item.m_extraGemText.Align = TextAlign.Left;
        item.m_extraGemText.BestFit = true;
        var row = face.AddRow("Rewards", 14).Anchor(0, 0).Pivot(0, 0).At(isSmall ? 44 : 40, isSmall ? 36 : 120).Sized(900, 168);
        row.Alignment = new Vector2(0, 0.5f);
        var places = Enumerable.Range(0, slots).Select(i => row.Object.AddBox("Place " + i).Sized(isSmall ? 168 : 116, 168)).ToArray();
        item.GetItems = Array.ConvertAll(places, place => ShopBundleItem.AddSlot(place).Scaled(isSmall ? 1 : 0.76f));
        var price = face.AddPicture("Price", "ui/button_green").Anchor(1, 0).Pivot(1, 0).At(-36, 24).Sized(290, 124).Object;
        item.m_priceLabel = price.AddLabel("Text", "", 56).Fill(30, 30, 30, 14).Outlined(Color.FromHex("3C7A24"));
        item.m_priceLabel.BestFit = true;
        item.m_ribbonMostPopular = AddRibbon(face, "TID_SHOP_MOST_POPULAR", 0);
        item.m_ribbonBestValue = AddRibbon(face, "TID_SHOP_BEST_VALUE", 0);
        item.m_ribbonFirstTimePurchase = face.AddPicture("First time", "icons/present").Anchor(0, 1).At(16, -16).Sized(104, 104).Hidden().Object;
        var tap = made.Add(new Button { Content = face.Rect });
        tap.Clicked += item.OnClick;
    }

    private static SceneObject AddRibbon(SceneObject face, string textId, float x)
    {
        var ribbon = face.AddPicture(textId, "ui/title_ribbon").Anchor(1, 1).At(-190 + x, -14).Sized(400, 150).Scaled(0.72f).Hidden().Object;
        ribbon.AddText("Text", textId, 54, Kit.Cream).Fill(84, 46, 84, 14).Outlined(Color.FromHex("2B6A80")).BestFit = true;
        return ribbon;
    }
}
