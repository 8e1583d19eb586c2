namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public FirstTryRewardConfig[]? firstTryRewardConfigs;
    }

    public sealed class FirstTryRewardConfig
    {
        public string? id;
        public FirstTryReward? bonusPercentage;
    }

    public sealed class FirstTryReward
    {
        public int bonusForNormalLevelPercentage, bonusForHardLevelPercentage, bonusForSuperHardLevelPercentage;
        public bool isAffectCoin, isAffectFeather, isAffectBingoToken;
    }
}
