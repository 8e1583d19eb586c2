/*
 * Builds the object tree of a product tile and stores the parts that Setup fills in later. Both
 * templates go through Dress: one slot gives the small tile with the gem place alone, seven give
 * the large tile with the gem place and six reward places. Spread can then rearrange the reward
 * places to suit the number of rewards. A tile of another build makes its places with the public
 * AddPlace and hands them over through Take; its labels, backgrounds and ribbons stay null, which
 * Setup allows for.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class ShopItem
{
    public const int MostRewards = 6;

    /// <summary>
    /// Index 0 belongs to the gems, so there is one place more than there are rewards: 6 + 1 = 7.
    /// </summary>
    private const int Slots = MostRewards + 1;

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

    /// <summary>A place for a reward, for tiles of another build.</summary>
    public static ShopBundleItem AddPlace(SceneObject parent, float size) => AddPlace(parent, 0, 0, size);

    /// <summary>The first one is for the gems.</summary>
    public ShopItem Take(ShopBundleItem[] slots)
    {
        GetItems = slots;
        return this;
    }

    /// <summary>
    /// The slot count only tells small from large: 1 builds the small tile, and another number
    /// builds the full set of Slots places.
    /// </summary>
    private static void Dress(SceneObject made, float height, int slots)
    {
        made.Sized(980, height);
        var item = made.Add<ShopItem>();
        var face = made.AddBox("Content").Fill();
        item.m_background = face.AddPicture("Back", "shop/tile").Fill();
        item.m_goldBackground = face.AddPicture("Gold", "shop/tile_gold").Fill().Hidden();
        bool isSmall = slots == 1;
        item.m_nameLabel = face.AddText("Name", "", 54, Kit.Brown).Anchor(0, 1).Pivot(0, 1).At(isSmall ? 236 : 44, isSmall ? -46 : -34)
            .Sized(isSmall ? 440 : 560, 70);
        item.m_nameLabel.Align = TextAlign.Left;
        item.m_nameLabel.BestFit = true;
        item.m_extraGemText = face.AddLabel("Extra", "", 42, Color.FromHex("B0478A")).Anchor(0, 1).Pivot(0, 1)
            .At(isSmall ? 236 : 44, isSmall ? -120 : -98).Sized(400, 52);
        item.m_extraGemText.Align = TextAlign.Left;
        item.m_extraGemText.BestFit = true;
        item.GetItems = isSmall ? [AddPlace(face, 44, 36, 168)] : AddPlaces(face);
        var price = face.AddPicture("Price", "ui/button_green").Anchor(1, 0).Pivot(1, 0).At(-30, 30).Sized(240, 124).Object;
        item.m_priceLabel = price.AddLabel("Text", "", 56).Fill(30, 30, 30, 14).Outlined(Color.FromHex("3C7A24"));
        item.m_priceLabel.BestFit = true;
        item.m_ribbonMostPopular = AddRibbon(face, "TID_SHOP_MOST_POPULAR", 0);
        item.m_ribbonBestValue = AddRibbon(face, "TID_SHOP_BEST_VALUE", 0);
        item.m_ribbonFirstTimePurchase = face.AddPicture("First time", "icons/present").Anchor(0, 1).At(44, -10).Sized(92, 92).Hidden().Object;
        var tap = made.Add(new Button { Content = face.Rect, IgnoresSwipes = true });
        tap.Clicked += item.OnClick;
    }

    /// <summary>The gems stand large at the left, the rest in two rows beside them.</summary>
    private static ShopBundleItem[] AddPlaces(SceneObject face) =>
    [
        AddPlace(face, 40, 84, 230),
        .. Enumerable.Range(0, Slots - 1).Select(i => AddPlace(face, 296 + i % 3 * 138, 212 - i / 3 * 152, 134)),
    ];

    /// <summary>
    /// A slot has scale 1 at a size of 168, so the gem place of 230 is drawn at about 1.37 and a
    /// reward place of 134 at about 0.8. In AddPlaces, i = 4 lands in the second column of the
    /// lower row: x = 296 + 138 = 434, y = 212 - 152 = 60.
    /// </summary>
    private static ShopBundleItem AddPlace(SceneObject face, float x, float y, float size) =>
        ShopBundleItem.AddSlot(face.AddBox("Place").Anchor(0, 0).Pivot(0, 0).At(x, y).Sized(size, size)).Scaled(size / 168);

    /// <summary>A few rewards stand in one row and larger.</summary>
    public void Spread(int rewards)
    {
        // Only a tile with the full set of places has rows to rearrange; a smaller one stays as it
        // was built.
        if (GetItems.Length < Slots)
            return;
        bool isRow = rewards <= 3;
        // More than three rewards are split over two rows, the upper one taking the odd reward: 4
        // gives 2 columns, 5 and 6 give 3.
        int columns = isRow ? 3 : (rewards + 1) / 2;
        for (int i = 1; i < GetItems.Length; i++)
        {
            // Index 0 is left out, so the gem place stays put. With 5 rewards, i = 5 gives row 1
            // and column 1, which is x = 282 + 138 = 420 and y = 206 - 152 = 54. In the single row
            // y takes no account of the row, so places 4 to 6 lie on top of 1 to 3 and have to be
            // hidden, as Setup does with places that no reward fills.
            int row = (i - 1) / columns, column = (i - 1) % columns;
            GetItems[i].Object.Parent!.Rect.At(isRow ? 300 + column * 200 : 282 + column * 138, isRow ? 170 : 206 - row * 152).Scaled(isRow ? 1.32f : 1.05f);
        }
    }

    /// <summary>
    /// Both ribbons are made with x = 0 and share one spot. Setup compares a single label with
    /// each, so they don't show together.
    /// </summary>
    private static SceneObject AddRibbon(SceneObject face, string textId, float x)
    {
        var ribbon = face.AddPicture(textId, "ui/title_ribbon").Anchor(1, 1).At(-190 + x, -14).Sized(400, 150).Scaled(0.72f).Hidden().Object;
        ribbon.AddText("Text", textId, 54, Kit.Cream).Fill(84, 46, 84, 14).Outlined(Color.FromHex("2B6A80")).BestFit = true;
        return ribbon;
    }
}
