/*
 * Runs a player's bingo from the first deal to the last prize. Begin settles the rules, deals a
 * card into the event info and hands out the first shells. From then on Follow sets how many
 * shells the game may add after a level or a purchase, and Allows holds the game to that number.
 * Open spends one shell on a random closed cell, Claim pays for a complete shape, and End pays for
 * complete shapes left unclaimed. TeamBingo is called along the way and adds what a team needs.
 */
using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Bingo;

/// <summary>Deals the cards, opens a cell for each shell, and pays for the shapes.</summary>
internal sealed class BingoHost : EventHost<BingoHost.Kept>
{
    private const string Sender = "bingo";
    /// <summary>
    /// Follow tells a purchase of shells from other gem payments by this description.
    /// </summary>
    private const string ShellsForGems = "bingo_token";
    private const int Numbers = 100;

    /// <summary>A first try can't more than double what a level brings.</summary>
    private const int MostBonus = 2;

    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Bingo;

    public override void AddCalls(CallBook calls)
    {
        calls.Add("/event/bingo/open", static (visit, _) => Open(visit, Need(visit)));
        calls.Add("/event/bingo/claim", static (visit, call) => Claim(visit, Need(visit), call.Text("pattern")));
        // The counter rises before the deal: Begin dealt card 0, so the first reset deals card 1.
        // While a prize is still unclaimed, nothing changes.
        calls.Add("/event/bingo/reset", static (visit, _) =>
        {
            // Without a new card the game sees by itself that the event is over.
            if (Find(visit) is { } info && CardOf(visit, info).IsAllRewardClaimed)
                Deal(visit, info, ++visit.Own<Kept>().card);
            return new PlayerStatusResponse();
        });
    }

    /// <summary>Shells come right behind what brings them: a won level, or gems.</summary>
    public override bool Allows(Visit visit, Inventory.OperationBase operation) =>
        operation is Inventory.OperationAddItem { itemType: ItemTypes.BingoToken, count: >= 0 } add && add.count <= visit.Own<Kept>().shellsOnTheWay;

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (Find(visit) is not { } info)
            return;
        switch (operation)
        {
            case Inventory.OperationLevel level:
                // The allowance is overwritten, not added to. With a maximum of 5 tokens a won
                // level allows 10, and a lost one takes back what was still open.
                visit.Own<Kept>().shellsOnTheWay = level.isComplete ? info.bingoMaximumTokens * MostBonus : 0;
                break;
            case Inventory.OperationWithdrawMoney { itemType: ItemTypes.HardCoin, description: ShellsForGems } payment:
                var prices = visit.Settings.MasterConfig;
                bool isEnough = payment.count >= prices.bingoShellPrice;
                visit.Own<Kept>().shellsOnTheWay = isEnough ? prices.bingoShellAmountPerBuy : 0;
                // The price has risen while the game ran, which hears of it at its next start.
                if (!isEnough)
                    visit.Player.AddCount(ItemTypes.HardCoin, "", payment.count, false);
                break;
            case Inventory.OperationAddItem { itemType: ItemTypes.BingoToken }:
                // One add uses up the whole allowance, however small it is: with 10 allowed,
                // adding 4 leaves 0, not 6.
                visit.Own<Kept>().shellsOnTheWay = 0;
                break;
        }
    }

    public override void BringBack(Visit visit, PlayerStatusResponse known)
    {
        base.BringBack(visit, known);
        if (Find(visit) is { } info)
            TeamBingo.BringBack(visit, info);
    }

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        // Team rules come first. Without them the rules are those that match the event's own
        // social flag, and without either no card is dealt.
        if ((TeamBingo.FindRules(visit, info) ?? RulesOf(visit, info)) is not { } rules)
            return;
        // Must come before Deal, which looks the rules up again by the SB_isSocial that is written
        // here.
        TeamBingo.Begin(visit, info, rules);
        (kept.card, kept.shellsOnTheWay) = (0, 0);
        info.bingoTokenWeight = rules.tokenWeight;
        info.bingoMaximumTokens = rules.maximumTokens;
        Deal(visit, info, 0);
        visit.Player.AddCount(ItemTypes.BingoToken, "", rules.initialTokens, false);
    }

    protected override void Refresh(Visit visit, Kept kept, MiniEventInfo info) => TeamBingo.Refresh(visit, info);

    /// <summary>Whoever has completed a shape has won it, also if they never came back for it.</summary>
    protected override void End(Visit visit, Kept kept, MiniEventInfo info)
    {
        // The team is settled first. The shapes paid below don't pass through Claim, so they add
        // nothing to its score.
        TeamBingo.End(visit, info);
        var card = CardOf(visit, info);
        foreach (var reward in info.rewards.Where(reward => !reward.claimed && card.CanClaim(reward.pattern)))
            Grant(visit, reward);
    }

    private static QuestConfig.BingoConfig? RulesOf(Visit visit, MiniEventInfo info) =>
        Array.Find(visit.Settings.Events.eventConfig?.bingoConfigs ?? [], config => config.isSocial == info.SB_isSocial);

    private static BingoLogic CardOf(Visit visit, MiniEventInfo info) => new BingoLogic().SetData(visit.Player, info);

    /// <param name="number">Of the card in this event. Behind the last list of rewards that one repeats.</param>
    private static void Deal(Visit visit, MiniEventInfo info, int number)
    {
        // Without rules or lists of rewards the old card stays as it is.
        if (RulesOf(visit, info) is not { rewards2: { Length: > 0 } lists } rules)
            return;
        // Shuffling all of 0 to 99 and taking the front gives numbers without a repeat. The open
        // cells are counted from the numbers taken, so the two arrays always have the same length.
        int[] numbers = [.. Enumerable.Range(0, Numbers)];
        visit.Chance.Shuffle(numbers);
        info.numbers = [.. numbers.Take(rules.size)];
        info.opened = new bool[info.numbers.Length];
        // With 3 lists, cards 0, 1 and 2 use their own, and card 5 uses list 2 again.
        info.rewards = [.. (lists[Math.Min(number, lists.Length - 1)].rewards ?? []).Select(static reward => new BingoRewardInfo { pattern = reward.pattern, prizes2 = [.. reward.rewards ?? []] })];
    }

    private static BingoOpenSlotResponse Open(Visit visit, MiniEventInfo info)
    {
        // Looked up before a shell is spent, so a full card costs nothing.
        int[] closed = [.. Enumerable.Range(0, info.opened.Length).Where(cell => !info.opened[cell])];
        if (closed.Length == 0)
            throw new RefusedCallException("Every cell is open");
        if (visit.Player.First(ItemTypes.BingoToken) is not { } shells || !visit.Player.ConsumeItem(shells, 1))
            throw new RefusedCallException("The player has no shell");
        int cell = closed[visit.Chance.Next(closed.Length)];
        info.opened[cell] = true;
        return new BingoOpenSlotResponse { bingoSlotIndex = cell };
    }

    private static GachaTokenConsumeResponse Claim(Visit visit, MiniEventInfo info, string pattern)
    {
        // Refuses both a shape that the card doesn't have and one that is already paid.
        if (Array.Find(info.rewards, reward => reward.pattern.ToString() == pattern) is not { claimed: false } reward)
            throw new RefusedCallException("Nothing is left to win for this shape");
        if (!CardOf(visit, info).CanClaim(reward.pattern))
            throw new RefusedCallException("The shape isn't complete");
        TeamBingo.AddBingo(visit, info);
        return new GachaTokenConsumeResponse { giftItems = Grant(visit, reward) };
    }

    private static GachaGiftItem[] Grant(Visit visit, BingoRewardInfo reward)
    {
        // Claim and End both check this flag, which is what keeps a shape from being paid twice.
        reward.claimed = true;
        return visit.Rewards.Grant(reward.prizes2.Select(visit.Rewards.Draw), Sender);
    }

    internal sealed class Kept : KeptEvent
    {
        /// <summary>How many cards of this event were washed clean.</summary>
        public int card;

        /// <summary>As many may the game add next.</summary>
        public int shellsOnTheWay;
    }
}
