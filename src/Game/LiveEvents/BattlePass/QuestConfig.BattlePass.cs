using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public BattlePassConfig[]? battlePassConfigs;
    }

    public sealed class BattlePassConfig
    {
        public string? id, premiumProductId, outOfMovesPremiumProductId;
        public BattlePassScoringRule scoringRule;
        public BattlePassBenefit[]? milestoneRewards;
        public BattlePassRepeatBenefit? repeatRewards;
        public int freeTokenDoublerDuration, midSeasonTokenDoublerStart, midSeasonTokenDoublerDuration;
    }

    public sealed class BattlePassBenefit
    {
        public int score;
        public GiftConfig.GiftBucketReward[]? freeRewards, premiumRewards;
    }

    public sealed class BattlePassRepeatBenefit
    {
        public int score;
        public GiftConfig.GiftBucketReward[]? rewards;
    }
}
