using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Economy;

/// <summary>Which products stand on the first page, and which behind it.</summary>
public sealed partial class PopupShop
{
    private readonly List<ShopItem> m_allShopItems = [];
    private readonly List<ShopItem> m_highLightedShopItems = [];

    /// <summary>The first page doesn't scroll.</summary>
    public void ToggleAllProductsVisibility(bool visible)
    {
        m_scroller.Enabled = visible;
        m_scroller.JumpToOffset(0);
        m_moreOffersButton.Object.SetActive(!visible);
        if (visible)
            SetBottomPadding(0);
        foreach (var tile in m_allShopItems)
            tile.Object.SetActive(visible || m_highLightedShopItems.Contains(tile));
    }

    private void BuildTiles(IReadOnlyList<Billing.Product> catalogue)
    {
        m_allContentRoot.Object.DestroyAllChildren(immediately: true);
        m_allShopItems.Clear();
        m_highLightedShopItems.Clear();
        if (ShopConfig.Instance is not { } shop || ShopOrderConfig.Instance is not { } order)
            return;
        var highlighted = order.HighlightedProducts.Where(id => shop.Find(id) != null).ToList();
        if (highlighted.Count == 0)
            highlighted.AddRange(order.AllProducts.Take(1));

        float spacing = m_allContentRoot.Spacing.Y, viewport = m_scroller.Rect.Height;
        float room = viewport - (m_moreOffersButton.Rect.Height + MoreOffersMargin);
        float used = m_allContentRoot.Padding.W + AddBattlePass(spacing);
        float total = used;
        bool isPassThere = total > m_allContentRoot.Padding.W, isBundleThere = false;
        for (int i = 0; i < order.AllProducts.Length; i++)
        {
            if (shop.Find(order.AllProducts[i]) is not { } product)
                continue;
            bool isBundle = product.items is { Count: > 0 };
            // Beside the pass there is room for one bundle.
            bool isEligible = !(isPassThere && isBundle && isBundleThere);
            isBundleThere |= isBundle;
            if (CreateShopItem(product, catalogue, isBundle ? ShopItem.LargeTemplate : ShopItem.SmallTemplate, LabelOf(product.productId, order)) is not { } tile)
                continue;
            tile.ShopPosition = i + 1;
            float height = tile.Rect.Height;
            if (isEligible && used + height + spacing < room && highlighted.Contains(product.productId!))
            {
                m_highLightedShopItems.Add(tile);
                used += spacing + height;
            }

            m_allShopItems.Add(tile);
            total += spacing + height;
        }

        bool isShort = total < viewport;
        ToggleAllProductsVisibility(isShort);
        if (isShort)
            (m_scroller.Enabled, room) = (false, viewport);
        if (used < room)
            SetBottomPadding(MathF.Floor(room - used));
    }

    private static IapProductLabel LabelOf(string? id, ShopOrderConfig order) =>
        order.ShowPopularProduct && id == order.PopularProduct ? IapProductLabel.MostPopular
        : order.ShowMostValuableProduct && id == order.MostValuableProduct ? IapProductLabel.BestValue
        : IapProductLabel.None;

    private ShopItem? CreateShopItem(ShopConfig.IapProductInfo product, IReadOnlyList<Billing.Product> catalogue, Template template, IapProductLabel label)
    {
        if (catalogue.FirstOrDefault(known => known.VirtualProductName == product.productId) is not { } storeProduct)
        {
            Log.Warning("Could not find item in Hatch catalog: " + product.productId);
            return null;
        }

        var tile = template.Copy<ShopItem>(m_allContentRoot.Object);
        tile.Setup(null, product, storeProduct.Price.LocalizedPrice, label, deactivateParents: false);
        tile.GetItems[0].Icon = ShopSpriteMapping.GetProductSprite(product) ?? tile.GetItems[0].Icon;
        tile.Spread(product.items?.Count ?? 0);
        tile.SetPurchaseInfo(this, storeProduct);
        return tile;
    }

    /// <summary>The pass stands above all products while it can be had. Answers the height that it takes.</summary>
    private float AddBattlePass(float spacing)
    {
        if (BattlePassLogic.Running is not { PremiumUnlocked: false }
            || PopupManager.Instance!.IsPopupOpen<Level.PopupOutOfTurns>() || ShopItemBattlePass.Template is not { } template)
        {
            return 0;
        }

        template.Copy<ShopItemBattlePass>(m_allContentRoot.Object).Gone = () =>
        {
            // The first page would have a hole without it. Whoever has scrolled on still has the same products under their finger.
            if (m_moreOffersButton.Object.ActiveSelf)
                ToggleAllProductsVisibility(true);
            else
                m_scroller.JumpToOffset(m_scroller.Offset - ShopItemBattlePass.Height - spacing);
        };
        return ShopItemBattlePass.Height + spacing;
    }

    private void SetBottomPadding(float height) => m_allContentRoot.Padding = m_allContentRoot.Padding with { Y = height };
}
