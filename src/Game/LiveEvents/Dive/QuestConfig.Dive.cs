using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public DiveConfig[]? diveConfigs;
    }

    public sealed class DiveConfig
    {
        public string? id;

        /// <summary>So many levels of the saga come before it.</summary>
        public int fromLevel;

        /// <summary>Boards of the saga that follow each of the dive's own levels, and between which levels they are drawn.</summary>
        public int boardsBetween, firstBoard, lastBoard;

        public DiveChest[]? smallChests;
        public GiftConfig.GiftBucketReward[]? grandChest;
    }

    public sealed class DiveChest
    {
        /// <summary>After so many levels.</summary>
        public int level;

        public GiftConfig.GiftBucketReward[]? rewards;
    }
}
