/*
 * Builds one shelf of the raid's shop and fills it from a data row. The template makes the item
 * views once, and Populate reuses them, so it has to set each view's visibility anew.
 */
using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>Two things side by side on a shelf of the raid's shop.</summary>
public sealed class RaidShopRowItem : CellView
{
    private readonly List<RaidShopItem> listShopItem = [];

    public static Template Template { get; } = new("RaidShopRow", static made =>
    {
        var row = made.Add<RaidShopRowItem>();
        made.AddPicture("Board", "raid/shelf").Anchor(0.5f, 0).At(0, 14).Sized(960, 40);
        // There are two positions: item 0 goes left, any later one right.
        for (int i = 0; i < PopupRaidShop.itemPerRow; i++)
            row.listShopItem.Add(RaidShopItem.AddTo(made, i == 0 ? -236 : 236));
    }, isRect: true);

    public void Populate(RaidShopDataRow data, RaidPurchase purchase)
    {
        for (int i = 0; i < listShopItem.Count; i++)
        {
            // A row may be shorter than the shelf: with one item, only place 0 stays visible.
            bool isThere = i < data.listRaidShopData.Count;
            listShopItem[i].Object.SetActive(isThere);
            if (isThere)
                listShopItem[i].Populate(data.listRaidShopData[i], purchase);
        }
    }
}
