using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A card of numbers that shells open one by one. The server opens and pays; here stands what a card has on it.</summary>
public sealed partial class BingoLogic : EventLogic
{
    private const float Thousandths = 1000;
    private const int HighestNumber = 99;

    /// <summary>Shells that the player of this device has in hand.</summary>
    public static int TokenCount => PlayerState.Current.First(Inventory.ItemTypes.BingoToken)?.count ?? 0;

    /// <summary>A card on which everything is won has nothing left to play for.</summary>
    public static BingoLogic? Running => MiniEventManager.Running<BingoLogic>() is { IsAllRewardClaimed: false } logic ? logic : null;

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Bingo;

    public override void MakeUp() => MadeUpEvents.Run(MadeUpBingo.Make());

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => IsAnyOpened;

    /// <summary>Milliseconds since 1970.</summary>
    public long StartTime => Info.startTime;

    /// <summary>Milliseconds since 1970.</summary>
    public long EndTime => Info.endTime;

    /// <summary>Cells on each side of the card.</summary>
    public int Size => (int)Math.Sqrt(NumbersLength);

    public int NumbersLength => Info.numbers.Length;

    public bool IsAnyOpened => Array.Exists(Info.opened, static isOpened => isOpened);

    public bool IsAllOpened => Array.TrueForAll(Info.opened, static isOpened => isOpened);

    public int RewardLength => Info.rewards.Length;

    public int RewardsClaimedCount => Info.rewards.Count(static reward => reward.claimed);

    public bool IsAllRewardClaimed => Array.TrueForAll(Info.rewards, static reward => reward.claimed);

    /// <summary>The share of new pieces that carry a shell.</summary>
    public float CurrentTokenWeight => Info.bingoTokenWeight / Thousandths;

    /// <summary>As many shells has a level at most.</summary>
    public int CurrentMaximumTokens => Info.bingoMaximumTokens;

    /// <summary>For whoever has a card that isn't among the player's events.</summary>
    public BingoLogic SetData(PlayerRecords player, MiniEventInfo info)
    {
        Bind(player, info);
        return this;
    }

    /// <summary>Cells are counted row by row.</summary>
    public int NumberAt(int cell) => Info.numbers[cell];

    public bool IsOpened(int cell) => Info.opened[cell];

    public QuestConfig.BingoPattern RewardPattern(int entry) => Info.rewards[entry].pattern;

    public GachaGiftItem[] RewardPrizes(int entry) => [.. RewardUtils.ConvertToGachaGiftItem(Info.rewards[entry].prizes2)];

    public bool IsClaimed(QuestConfig.BingoPattern pattern) => Array.Find(Info.rewards, reward => reward.pattern == pattern) is { claimed: true };

    public bool CanClaim(QuestConfig.BingoPattern pattern)
    {
        int size = Size;
        return BingoShape.Of(pattern) is { } shape
            ? shape.IsFoundOn(size, (row, column) => IsOpened((row * size) + column))
            : size > 0 && PatternList(pattern).Exists(Matches);
    }

    /// <summary>The cells that a pattern asks for, any one list of them. None for shapes that may lie anywhere.</summary>
    public List<bool[]> PatternList(QuestConfig.BingoPattern pattern)
    {
        int last = Size - 1;
        bool[] corners = Mark((row, column) => (row == 0 || row == last) && (column == 0 || column == last));
        bool[] fall = Mark((row, column) => row == column);
        bool[] rise = Mark((row, column) => row + column == last);
        bool[] both = Mark((row, column) => row == column || row + column == last);
        bool[] frame = Mark((row, column) => row == 0 || row == last || column == 0 || column == last);
        // Only an odd number of rows has a middle one.
        List<bool[]> middle = last % 2 == 0 ? [Mark((row, column) => row == last / 2 || column == last / 2)] : [];
        return pattern switch
        {
            QuestConfig.BingoPattern.CrossX => [both],
            QuestConfig.BingoPattern.CrossT => middle,
            QuestConfig.BingoPattern.Corners => [corners],
            QuestConfig.BingoPattern.Frame => [frame],
            QuestConfig.BingoPattern.Full => [Mark(static (_, _) => true)],
            QuestConfig.BingoPattern.CycleDiagonal => [fall, rise],
            QuestConfig.BingoPattern.CycleTest => [corners, both, .. middle, frame],
            _ => [],
        };
    }

    public ValidationResult Validate(params object[] dependencies)
    {
        string fault = Info.numbers.Length != Info.opened.Length ? "Bingo event info has different length arrays."
            : NumbersLength == 0 ? "Bingo data is empty."
            : Size * Size != NumbersLength ? "Bingo data is not a square."
            : Array.Exists(Info.numbers, static number => number is < 0 or > HighestNumber) ? "Bingo number out of range."
            : "";
        if (fault.Length > 0)
            Log.Error(fault);
        return new ValidationResult(fault.Length == 0, fault);
    }

    private bool[] Mark(Func<int, int, bool> isMarked)
    {
        int size = Size;
        return [.. Enumerable.Range(0, NumbersLength).Select(cell => isMarked(cell / size, cell % size))];
    }

    private bool Matches(bool[] mask)
    {
        for (int cell = 0; cell < mask.Length; cell++)
        {
            if (mask[cell] && !IsOpened(cell))
                return false;
        }

        return true;
    }
}
