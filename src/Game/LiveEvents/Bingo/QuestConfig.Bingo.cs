using Plumora.Game.Economy;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public BingoConfig[]? bingoConfigs;
    }

    public sealed partial class BingoConfig
    {
        public const int FIELD_SIZE = 25;
        public string? id;
        public int size = 25;
        public int initialTokens = 3;
        public int tokenWeight, maximumTokens;
        public RewardList[]? rewards2;
    }

    public sealed class RewardList
    {
        public Reward[]? rewards;
    }

    public sealed class Reward
    {
        public BingoPattern pattern;
        public GiftConfig.GiftBucketReward[]? rewards;
    }

    public enum BingoPattern
    {
        HLine2 = 0,
        VLine2 = 1,
        HLine3 = 2,
        VLine3 = 3,
        HLine5 = 4,
        VLine5 = 5,
        BSlash2 = 6,
        FSlash2 = 7,
        BSlash3 = 8,
        FSlash3 = 9,
        Box2 = 10,
        Box3 = 11,
        CrossX = 12,
        CrossT = 13,
        Corners = 14,
        Frame = 15,
        Full = 16,
        CycleDiagonal = 17,
        CycleTest = 18,
    }
}
