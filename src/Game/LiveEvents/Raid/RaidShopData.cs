using srv;

namespace Plumora.Game.LiveEvents;

/// <param name="dataIndex">By which the server knows it.</param>
public sealed record RaidShopData(int dataIndex, RaidShopItemResponse raidShopItemResponse)
{
    /// <summary>The last one stays on its shelf until the player has seen that it is theirs.</summary>
    public int Left => Math.Max(raidShopItemResponse.stock - raidShopItemResponse.purchased, RaidWishes.IsOpen(dataIndex) ? 1 : 0);
}

public sealed record RaidShopDataRow(List<RaidShopData> listRaidShopData);
