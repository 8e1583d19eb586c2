using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

public class SuperStreakBenefitInfo
{
    public int streakMilestone;
    public Inventory.ItemTypes[] boosters = [];
    public GiftConfig.GiftBucketReward[] oneTimeRewards = [];

    private readonly List<GiftConfig.GiftBucketReward> m_added = [];

    public SuperStreakBenefitInfo()
    {
    }

    public SuperStreakBenefitInfo(int milestone) => streakMilestone = milestone;

    public void AddBooster(Inventory.ItemTypes[] types) => boosters = types;

    public void AddReward(Inventory.ItemTypes type, int count)
    {
        m_added.Add(new GiftConfig.GiftBucketReward { type = type, min = count, max = count });
        oneTimeRewards = [.. m_added];
    }

    public override string ToString() => $"Milestone: {streakMilestone} B: {string.Concat(boosters.Select(booster => booster + ","))}";
}

public class SSLeaderboardInfo
{
    public string id = "";
    public string groupId = "";
    public int rank;
    public long startTime;
    public long endTime;
    public bool isLeaderboardReady;
    public int strength;
}

public class SSLeaderboardResponse : ResponseBase
{
    public string id = "";
    public int limit;
    public LeaderboardEntry[] players = [];
    public int myIndex;
    public string configName = "";
    public LeaderboardPrizeEntry[] prizeTiers = [];
}
