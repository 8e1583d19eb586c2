using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>One product alone on its stage: the gems large, everything else below in even rows.</summary>
public sealed class Showcase : Component
{
    private const int MostInRow = 3;

    private SceneObject[] m_rows = [];
    private SceneObject[] m_places = [];

    private ShopItem m_tile = null!;
    private ShopItem m_tileWithoutGems = null!;

    public static Showcase AddTo(SceneObject parent, float width, float gemSize, float itemSize)
    {
        var made = parent.AddColumn("Goods", 14).Sized(width, gemSize + itemSize * 2 + 28).Object;
        var stage = made.Add<Showcase>();
        var gems = ShopItem.AddPlace(made, gemSize);
        stage.m_rows = [made.AddRow("Upper", 26).Sized(width, itemSize).Object, made.AddRow("Lower", 26).Sized(width, itemSize).Object];
        var slots = Enumerable.Range(0, ShopItem.MostRewards).Select(i => ShopItem.AddPlace(stage.m_rows[i / MostInRow], itemSize)).ToArray();
        stage.m_places = Array.ConvertAll(slots, static slot => slot.Object.Parent!);
        stage.m_tile = made.Add<ShopItem>().Take([gems, .. slots]);
        stage.m_tileWithoutGems = made.Add<ShopItem>().Take(slots);
        return stage;
    }

    public void Show(OfferConfig.OfferData offer, ShopConfig.IapProductInfo product, string price)
    {
        bool hasGems = offer.offerType != OfferConfig.OfferType.GemOffer;
        (hasGems ? m_tile : m_tileWithoutGems).Setup(offer, product, price, IapProductLabel.None, deactivateParents: true);
        var gems = m_tile.GetItems[0];
        gems.Object.Parent!.SetActive(hasGems && product.hardCoins > 0);
        if (product.items is not { Count: > 0 })
            gems.Icon = ShopSpriteMapping.GetProductSprite(product.icon) ?? gems.Icon;
        Arrange(product.items?.Count(static item => item.min != 0) ?? 0);
    }

    private void Arrange(int count)
    {
        int upper = count <= MostInRow ? count : (count + 1) / 2;
        var shown = m_places.Where(static place => place.ActiveSelf).ToList();
        for (int i = 0; i < shown.Count; i++)
        {
            shown[i].SetParent(m_rows[i < upper ? 0 : 1]);
            shown[i].MakeLast();
        }

        m_rows[0].SetActive(upper > 0);
        m_rows[1].SetActive(count > upper);
    }
}
