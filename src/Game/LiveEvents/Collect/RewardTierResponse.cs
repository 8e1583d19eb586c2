using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

public class RewardTierResponse
{
    public QuestConfig.ChestType chest;
    public List<GiftConfig.GiftBucketReward> rewards = [];
}
