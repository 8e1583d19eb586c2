using Plumora.Game.Economy;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A row of the pass's way.</summary>
public sealed class BattlePassRewardData
{
    public readonly int score;

    /// <summary>The last row, whose gift comes again and again.</summary>
    public readonly bool isRepeat;

    public readonly GiftConfig.GiftBucketReward[] freeRewards = [];
    public readonly GiftConfig.GiftBucketReward[] premiumRewards = [];
    public readonly GiftConfig.GiftBucketReward[] repeatRewards = [];

    public BattlePassRewardData(BattlePassMilestoneRewardInfo step) => (score, freeRewards, premiumRewards) = (step.score, step.freeRewards, step.premiumRewards);

    public BattlePassRewardData(BattlePassRepeatMilestoneRewardInfo? again) => (score, isRepeat, repeatRewards) = (again?.score ?? 0, true, again?.rewards ?? []);
}
