using srv;

namespace Plumora.Game.LiveEvents;

/// <param name="dataIndex">By which the server knows it.</param>
public sealed record RaidShopData(int dataIndex, RaidShopItemResponse raidShopItemResponse)
{
    public int Left => raidShopItemResponse.stock - raidShopItemResponse.purchased;
}

public sealed record RaidShopDataRow(List<RaidShopData> listRaidShopData);
