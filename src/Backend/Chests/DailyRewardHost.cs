using Plumora.Backend.Players;
using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Chests;

/// <summary>A gift a day, seven in a row. Who stays away begins anew; a gift that waits keeps waiting.</summary>
internal sealed class DailyRewardHost : FeatureHost
{
    private const long MsPerMinute = 60_000;

    public override void Tell(Visit visit, PlayerStatusResponse status)
    {
        if (Rules(visit) is not { } rules)
            return;
        var record = visit.Own<DailyRecord>();
        long next = record.claimed == 0 || record.waiting.Length > 0 ? 0 : record.claimed + rules.minutesUntilNextDay * MsPerMinute - visit.NowMs;
        status.dailyReward = new DailyRewardData
        {
            generous = rules.generous,
            secondsUntilNextClaim = (int)(Math.Max(next, 0) / 1000),
            lastRewardIndex = record.day,
            days = [.. DaysOf(rules, record).Select(static day => new srv.DailyRewardDay { rewards = [.. (day.prizes ?? []).Select(Describe)] })],
        };
    }

    public override void BringBack(Visit visit, PlayerStatusResponse known)
    {
        var record = visit.Own<DailyRecord>();
        record.waiting = FindWaiting(visit)?.id ?? "";
        if (Rules(visit) is not { } rules || known.dailyReward is not { } daily)
            return;
        record.day = Math.Clamp(daily.lastRewardIndex, 0, DaysOf(rules, record).Length - 1);
        // A gift that neither waits nor is waited for was taken after that status.
        record.claimed = daily.secondsUntilNextClaim == 0 && record.waiting.Length == 0 && visit.File.lastLevelIndex >= rules.startLevel
            ? known.timestamp
            : known.timestamp + daily.secondsUntilNextClaim * 1000L - rules.minutesUntilNextDay * MsPerMinute;
    }

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        var record = visit.Own<DailyRecord>();
        if (operation is Inventory.OperationClaimBundle { bundleId.Length: > 0 } claim && claim.bundleId == record.waiting)
            (record.waiting, record.claimed) = ("", visit.NowMs);
    }

    public override void Close(Visit visit)
    {
        if (Rules(visit) is not { enabled: true } rules || visit.File.lastLevelIndex < rules.startLevel)
            return;
        var record = visit.Own<DailyRecord>();
        if (FindWaiting(visit) != null)
            return;
        // Whoever turned their clock back doesn't wait until it has caught up.
        record.claimed = Math.Min(record.claimed, visit.NowMs);
        long rested = visit.NowMs - record.claimed;
        if (record.claimed > 0 && rested < rules.minutesUntilNextDay * MsPerMinute)
            return;
        if (record.claimed == 0 || rested >= rules.minutesUntilReset * MsPerMinute)
            (record.cycle, record.day) = (0, 0);
        else if (++record.day >= DaysOf(rules, record).Length)
            (record.cycle, record.day) = ((record.cycle + 1) % rules.cycles!.Length, 0);
        record.waiting = $"daily-{visit.NowMs}";
        visit.Leave(new ItemBundle
        {
            id = record.waiting,
            source = BundleSource.DailyReward,
            items = [.. (DaysOf(rules, record)[record.day].prizes ?? []).Select(visit.Rewards.Draw)],
        });
    }

    private static ItemBundle? FindWaiting(Visit visit) => visit.Player.Bundles.Find(static bundle => bundle.source == BundleSource.DailyReward);

    private static GiftConfig.DailyRewardConfig? Rules(Visit visit) =>
        visit.Settings.Gifts.dailyRewardConfig is { cycles.Length: > 0 } rules ? rules : null;

    private static GiftConfig.DailyRewardDay[] DaysOf(GiftConfig.DailyRewardConfig rules, DailyRecord record) =>
        rules.cycles![record.cycle % rules.cycles.Length].days ?? [];

    private static DailyRewardPrizeData Describe(GiftConfig.GiftBucketReward prize) => new()
    {
        id = prize.id,
        weight = prize.weight,
        type = prize.type,
        levelBound = prize.levelBound,
        stringId = prize.stringId,
        outfitRarity = prize.outfitRarity.ToString(),
        outfitArea = prize.outfitArea.ToString(),
        duplication = prize.duplication.ToString(),
        min = prize.min,
        max = prize.max,
    };

    private sealed class DailyRecord
    {
        public int cycle;

        /// <summary>The one that waits, or that was taken last.</summary>
        public int day;

        /// <summary>When the last one was taken, in ms; 0 before the first.</summary>
        public long claimed;

        /// <summary>The bundle of the day; none once it was taken.</summary>
        public string waiting = "";
    }
}
