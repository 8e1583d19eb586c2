using Plumora.Game.Player;

namespace srv;

public class ProductRewards
{
    public string iapProduct = "";
    public GachaGiftItem[] rewards = [];
}

public class UnlimitedItemResponse
{
    public Inventory.ItemTypes itemType;
    public long end;
}

public class MessageInventoryRewardItem
{
    public Inventory.ItemTypes type;
    public int count;
    public LevelBoundInventoryItem.LevelBoundItemTypes levelBoundType;
    public string instanceId = "";
}

public class DailyRewardData
{
    public bool generous;
    public int secondsUntilNextClaim;
    public int lastRewardIndex;
    public DailyRewardDay[] days = [];
}

public class DailyRewardDay
{
    public DailyRewardPrizeData[] rewards = [];
}

public class DailyRewardPrizeData
{
    public string id = "";
    public int weight;
    public Inventory.ItemTypes type;
    public LevelBoundInventoryItem.LevelBoundItemTypes levelBound;
    public string stringId = "";
    public string outfitRarity = "";
    public string outfitArea = "";
    public string duplication = "";
    public int min;
    public int max;
}

public class StepUpOfferProgress
{
    public string offerId = "";
    public int progress;
    public long timeTriggered;
}
