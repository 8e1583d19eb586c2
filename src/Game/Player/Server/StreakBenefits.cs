using Plumora.Game.Economy;
using Plumora.Game.Player;

namespace srv;

public class StreakBenefitInfo
{
    public int scoreBonus;
    public int extraMoves;
    public Inventory.ItemTypes[] boosters = [];
    public string outfitId = "";

    public override string ToString() => $"S: {scoreBonus} T: {extraMoves} B: {string.Concat(boosters.Select(booster => booster + ","))}";
}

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
