using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

public sealed class ShopItemTests : IDisposable, IShopPurchaseHandler
{
    private readonly GameStage m_stage = new GameStage().Start();
    private readonly ShopItem m_tile;
    private readonly ShopConfig.IapProductInfo m_product = new()
    {
        productId = "sack",
        name = "TID_ITEM_GEMS",
        hardCoins = 120,
        firstTimeBonusHardCoins = 5,
        items =
        [
            new GiftConfig.GiftBucketReward { type = ItemTypes.UnlimitedLives, min = 150 },
            new GiftConfig.GiftBucketReward { type = ItemTypes.BirdCoin, min = 0 },
            new GiftConfig.GiftBucketReward { type = ItemTypes.Outfit, min = 1, outfitRarity = OutfitInfo.Rarity2.Epic },
        ],
    };

    private ShopItem? m_bought;

    public ShopItemTests() => m_tile = ShopItem.LargeTemplate.Copy<ShopItem>(m_stage.Popups.Object);

    public void Dispose() => m_stage.Dispose();

    void IShopPurchaseHandler.OnPurchaseStarted(ShopItem tile, ShopConfig.IapProductInfo product, Billing.Product storeProduct) => m_bought = tile;

    [Fact]
    public void A_tile_lists_gems_first_then_its_rewards()
    {
        m_tile.Setup(null, m_product, "4,99\u00a0 €", IapProductLabel.BestValue, false);
        Assert.Equal(["120", "2 hours", "-", "Epic", "-", "-", "-"], Slots());
        Localizer.Instance!.RefreshLocalization();
        Assert.Equal(["120", "2 hours", "-", "Epic", "-", "-", "-"], Slots());
        Assert.Equal(("4,99€", "+5 extra"), (Text("Price"), Text("Extra")));
        Assert.True(Shows("TID_SHOP_BEST_VALUE") && !Shows("TID_SHOP_MOST_POPULAR") && Shows("First time"));

        m_stage.Inventory.PurchasedShopProducts = ["sack"];
        m_tile.m_minutesEnabledForUnlimitedLives = false;
        m_tile.m_overrideAmountFormat = "x{0}";
        m_tile.Setup(new OfferConfig.OfferData { offerType = OfferConfig.OfferType.GemOffer }, m_product, "", IapProductLabel.None, true);
        Assert.Equal(["2h", "-", "Epic", "-", "-", "-", "-"], Slots());
        Assert.False(Shows("First time") || Shows("TID_SHOP_BEST_VALUE"));
        Assert.Equal("", Text("Extra"));
    }

    [Fact]
    public void A_product_without_gems_hides_their_place_and_is_told()
    {
        m_tile.Setup(null, new ShopConfig.IapProductInfo { productId = "odd", name = "TID_ITEM_GEMS" }, "1", IapProductLabel.None, false);
        Assert.All(Slots(), slot => Assert.Equal("-", slot));
        Assert.Contains("odd does not have gem amount", m_stage.Warnings);
    }

    [Fact]
    public void A_tap_buys_once_the_store_knows_the_product()
    {
        m_tile.Setup(null, m_product, "1", IapProductLabel.None, false);
        m_stage.World.Step();
        m_stage.Tap(m_tile.Rect);
        Assert.Null(m_bought);
        var price = new Billing.CatalogPrice("EUR", 990_000, "DE", "0,99 €");
        m_tile.SetPurchaseInfo(this, new Billing.Product { VirtualProductName = "gems", VirtualProductId = "1", Price = price, UsdDefaultPrice = price });
        m_stage.Tap(m_tile.Rect);
        Assert.Same(m_tile, m_bought);
    }

    private string[] Slots() => Array.ConvertAll(m_tile.GetItems, slot => !slot.Object.IsActive ? "-"
        : string.Concat(slot.Object.GetAllBelow<Label>().Select(label => label.Text)));

    private string Text(string name) => m_tile.Object.FindDeep(name)!.GetBelow<Label>(includeHidden: true)!.Text;

    private bool Shows(string name) => m_tile.Object.FindDeep(name)!.ActiveSelf;
}
