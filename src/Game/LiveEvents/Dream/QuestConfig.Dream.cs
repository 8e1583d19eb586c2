using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public TowerConfig[]? towerConfigs;
    }

    public sealed class TowerConfig
    {
        public string? id;
        public int entryPrice, entryCooldownMinutes, adsCount;
        public int[]? costToContinue;
        public TowerFloor[]? floors;
    }

    public sealed class TowerFloor
    {
        public TowerFloorType floorType;
        public int failWeight, failCount, rewardAmount;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public enum TowerFloorType
    {
        Normal = 0,
        Jackpot = 1,
        SuperJackpot = 2,
    }
}
