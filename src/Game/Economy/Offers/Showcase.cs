using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>One product alone on its stage: as large as there is room for, in even rows.</summary>
public sealed class Showcase : Component
{
    private const int MostInRow = 3;
    private const float PlaceSize = 168;
    private const float LargestScale = 1.8f;

    /// <summary>Of the height, when the gems stand above one row or above two.</summary>
    private const float ShareOfGems = 0.46f, ShareOfGemsAboveTwo = 0.34f;

    private float m_width;
    private float m_height;
    private bool m_areGemsAbove;
    private ShopItem m_tile = null!;
    private ShopItem m_tileWithoutGems = null!;

    public static Showcase AddTo(SceneObject parent, float width, float height, bool areGemsAbove)
    {
        var made = parent.AddBox("Goods").Sized(width, height);
        var showcase = made.Add<Showcase>();
        (showcase.m_width, showcase.m_height, showcase.m_areGemsAbove) = (width, height, areGemsAbove);
        var slots = Enumerable.Range(0, ShopItem.MostRewards + 1).Select(_ => ShopItem.AddPlace(made, PlaceSize)).ToArray();
        foreach (var slot in slots)
            slot.Object.Parent!.Rect.Anchor(0.5f, 0.5f).Pivot(0.5f, 0.5f);
        showcase.m_tile = made.Add<ShopItem>().Take(slots);
        showcase.m_tileWithoutGems = made.Add<ShopItem>().Take(slots[1..]);
        return showcase;
    }

    public void Show(OfferConfig.OfferData offer, ShopConfig.IapProductInfo product, string price)
    {
        bool hasGems = offer.offerType != OfferConfig.OfferType.GemOffer;
        (hasGems ? m_tile : m_tileWithoutGems).Setup(offer, product, price, IapProductLabel.None, deactivateParents: true);
        var gems = m_tile.GetItems[0];
        gems.Object.Parent!.SetActive(hasGems && product.hardCoins > 0);
        if (product.items is not { Count: > 0 })
            gems.Icon = ShopSpriteMapping.GetProductSprite(product) ?? gems.Icon;
        Arrange([.. m_tile.GetItems.Select(static slot => slot.Object.Parent!).Where(static place => place.ActiveSelf)]);
    }

    private void Arrange(List<SceneObject> places)
    {
        float gemsHeight = 0;
        if (m_areGemsAbove && places.Count > 1 && places[0] == m_tile.GetItems[0].Object.Parent)
        {
            gemsHeight = m_height * (places.Count - 1 > MostInRow ? ShareOfGemsAboveTwo : ShareOfGems);
            ArrangeRows(places[..1], m_height / 2, gemsHeight);
            places = places[1..];
        }

        ArrangeRows(places, m_height / 2 - gemsHeight, m_height - gemsHeight);
    }

    private void ArrangeRows(List<SceneObject> places, float top, float height)
    {
        int rows = places.Count > MostInRow ? 2 : 1, columns = (places.Count + rows - 1) / rows;
        if (columns == 0)
            return;
        float rowHeight = height / rows, room = Math.Min(rowHeight * 0.92f, m_width / columns * 0.86f), scale = Math.Min(room / PlaceSize, LargestScale);
        float step = Math.Min(m_width / columns, scale * PlaceSize * 1.2f);
        for (int i = 0; i < places.Count; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, places.Count - row * columns);
            places[i].Rect.At((i % columns - (inRow - 1) / 2f) * step, top - (row + 0.5f) * rowHeight).Scaled(scale);
        }
    }
}
