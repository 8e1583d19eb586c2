namespace srv;

public partial class MiniEventInfo
{
    public int raidTokenWeight;
    public int raidTokenPerGems;
    public int raidTokenInventory;
    public int raidLevelIndex;
    public int raidRepeatLevelIndex;
    public int raidRepeatCycleCount;
    public string[] raidLevelPools = [];
    public string[] raidRepeatLevelPools = [];
    public RaidOfferResponse[] raidOffers = [];
    public RaidShopItemResponse[] raidShopItems = [];
}
