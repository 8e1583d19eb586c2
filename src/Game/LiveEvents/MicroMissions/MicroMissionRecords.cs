using Plumora.Board;
using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;

namespace srv;

public class MicroMissionInfo
{
    public TileObject.Type target;
    public MicroMissionSpecialTarget specialTarget;
    public int value;
    public GiftConfig.GiftBucketReward[] rewards = [];
    public int index;
    public int progress;
    public long startTime;
    public long endTime;
}

public class MicroMissionClaimResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}
