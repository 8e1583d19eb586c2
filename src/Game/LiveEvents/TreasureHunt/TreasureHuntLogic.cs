using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// Won levels bring dice, dice lead along a road of gifts, and each gift puts a surprise into the chest. Whatever is done here, the server
/// hears of as operations.
/// </summary>
public sealed partial class TreasureHuntLogic : EventLogic
{
    public const int MaxStreak = 5;

    public const int PointsOnFirstLap = 10;
    public const int DieSides = 6;

    public static TreasureHuntLogic? Running => MiniEventManager.Running<TreasureHuntLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.TreasureHunt;

    public override void MakeUp() => MadeUpEvents.Run(MadeUpHunt.Make());

    /// <summary>As the board was last asked for, with the points since.</summary>
    public TreasureHuntLeaderboardResponse? Standings { get; set; }

    public long StartTime => Info.startTime;

    public int Dice => Info.TH_dice;

    public int Point => Info.TH_point;

    public int Rank => Info.TH_rank;

    public int StreakProgress => Info.TH_streakProgress;

    public int[] StreakBonusDice => Info.TH_streakBonusDice;

    /// <summary>While a level is played, the streak stands where a loss would leave it: what its win brings follows from its notes.</summary>
    public int DicePerBattle => GetDice(StreakProgress);

    public int RoadProgress => Info.TH_roadProgress;

    public int LapFinished => Info.TH_lapFinished;

    /// <summary>The first one never lies on the road.</summary>
    public GiftConfig.GiftBucketReward[] RoadRewardList => Info.TH_roadRewardList;

    /// <summary>For each step of the road its place in the list of gifts; 0 for none.</summary>
    public int[] RoadRewardIndexes => Info.TH_roadRewardIndexes;

    public int PointPerStep => PointsOnFirstLap + LapFinished;

    /// <summary>A roll may lead into the next lap and end on a gift of points.</summary>
    public int MostPointsOfRoll => DieSides * (PointPerStep + 1)
        * RoadRewardList.Where(static gift => gift.type == Inventory.ItemTypes.TreasureHuntPointBoost).Select(static gift => gift.min).DefaultIfEmpty(1).Max();

    public GiftConfig.GiftBucketReward[] ChestRewardPool => Info.TH_chestRewardPool;

    public bool ChestEmpty => Info.TH_chestEmpty;

    public long ChestEndTime => Info.TH_chestEndTime;

    /// <summary>0 when gems don't open it.</summary>
    public int ChestGemPrice => Info.TH_chestGemPrice;

    public string ChestOfferProductID => Info.TH_chestOfferProductID;

    public string LeaderboardID => Info.TH_leaderboardID;

    /// <summary>What a level brings that is won after so many others.</summary>
    public int GetDice(int streak) => StreakBonusDice.Length == 0 ? 0 : StreakBonusDice[Math.Clamp(streak, 0, StreakBonusDice.Length - 1)];

    public void AddDice(int count) => Info.TH_dice += count;

    public void SetRoadProgress(int index) => Info.TH_roadProgress = index;

    public void SetCurrentStreak(int value) => Info.TH_streakProgress = value;

    public void SetChestEmptyStatus(bool isEmpty) => Info.TH_chestEmpty = isEmpty;

    public void AddPoint(int points)
    {
        Info.TH_point += points;
        // An answer leaves the standings as they are, so a repeated point is still in them.
        if (!Player.IsRepeating && Standings?.players.ElementAtOrDefault(Standings.myIndex) is { } own)
            own.score += points;
    }

    public void SendUpdateStreakOperation(int value) => Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateTreasureHuntStreak(value));

    /// <summary>What a landing on a gift puts into the chest; none when there is nothing to choose from.</summary>
    public GiftConfig.GiftBucketReward? PickChestRewardByWeight() => Pick(ChestRewardPool, Player.Chance.Next(ChestRewardPool.Sum(static line => line.weight) + 1));

    /// <summary>What a line of the chest gives this time.</summary>
    public int DrawAmount(GiftConfig.GiftBucketReward line) => Player.Chance.Next(line.min, Math.Max(line.min, line.max) + 1);

    public int RollDie() => Player.Chance.Next(1, DieSides + 1);

    public ValidationResult Validate(params object[] dependencies) => new();

    /// <param name="pool">The heavier, the likelier.</param>
    /// <param name="draw">From 0 up to the sum of all weights, and with it.</param>
    public static GiftConfig.GiftBucketReward? Pick(GiftConfig.GiftBucketReward[] pool, int draw)
    {
        int sum = 0;
        return Array.Find(pool, line => (sum += line.weight) >= draw) ?? pool.FirstOrDefault();
    }
}
