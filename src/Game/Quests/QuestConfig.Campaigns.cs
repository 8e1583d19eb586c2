using Plumora.Game.Economy;
using Plumora.Game.Quests;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public CampaignConfig? campaignConfig;
    }

    public sealed class CampaignConfig
    {
        /// <summary>What the weeks bring, one after the other, for ever.</summary>
        public CampaignWeek[]? weeks;

        public QuestPlan[]? mainLine;

        /// <summary>In turn, once the main line is done.</summary>
        public QuestPlan[]? challenges;

        public int hoursBetweenChallenges;

        /// <summary>Coins, for whoever doesn't want to wait for the next one.</summary>
        public int startQuestPrice;

        /// <summary>Gifts of which each chest holds one: their buckets.</summary>
        public string[]? chest;

        /// <summary>The bucket of what lies in a cell of a dig.</summary>
        public string? cell;

        public GiftConfig.GiftBucketReward[]? grandChest;
    }

    public sealed class CampaignWeek
    {
        /// <summary>Where the season is at home; none for an off-season.</summary>
        public string room = "";

        /// <summary>Their hatchlings take turns as hosts.</summary>
        public string hostsFrom = "";

        /// <summary>The campaign is named after nobody; the host is only seen in its quests.</summary>
        public bool isNameless;
    }

    public sealed class QuestPlan
    {
        public QuestType type;
        public int levels;
    }
}
