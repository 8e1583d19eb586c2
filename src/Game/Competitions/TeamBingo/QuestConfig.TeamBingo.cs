using Plumora.Game.Competitions;
using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class BingoConfig
    {
        public bool isSocial;
        public int teamSize, teamLeagueSize;
        public GiftConfig.GiftBucketReward[]? listGiftRewards;
        public int giftInterval;
        public SocialBingoMilestone[]? personalMilestones, teamMilestones;
        public ServerConfig.LeaderboardTierConfig[]? personalLeaguePrizeTiers, teamLeaguePrizeTiers;
    }

    public sealed class SocialBingoMilestone
    {
        public SocialBingoMilestoneRequirement[]? requirements;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public sealed class SocialBingoMilestoneRequirement
    {
        public SocialBingoMilestoneRequirementType type;
        public int value;
    }
}
