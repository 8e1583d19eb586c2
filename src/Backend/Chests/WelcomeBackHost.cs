using Plumora.Backend.Players;
using Plumora.Game.Economy;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Chests;

/// <summary>Something for players who come back; the longer they were away, the more.</summary>
internal sealed class WelcomeBackHost : FeatureHost
{
    public override void BringBack(Visit visit, PlayerStatusResponse known) =>
        visit.Own<LastSeen>().at = known.timestamp > 0 ? Math.Min(known.timestamp, visit.NowMs) : visit.NowMs;

    public override void Close(Visit visit)
    {
        var seen = visit.Own<LastSeen>();
        long before = seen.at;
        seen.at = visit.NowMs;
        if (before == 0 || visit.Player.Bundles.Exists(static bundle => bundle.source == BundleSource.WelcomeBack))
            return;
        double minutes = TimeSpan.FromMilliseconds(visit.NowMs - before).TotalMinutes;
        if (FindRewards(visit.Settings.Gifts, minutes) is not { } rewards)
            return;
        visit.Leave(new ItemBundle
        {
            id = $"welcome-{visit.NowMs}",
            source = BundleSource.WelcomeBack,
            items = [.. (rewards.rewards ?? []).Select(visit.Rewards.Draw)],
        });
    }

    /// <summary>Those for the longest absence that the player has reached.</summary>
    private static GiftConfig.WelcomeBackRewards? FindRewards(GiftConfig.Data gifts, double minutes) =>
        (gifts.welcomeBackRewardsGroups ?? []).SelectMany(static group => group.rewardLists ?? []).Append(gifts.welcomeBackRewards)
        .Where(list => list != null && list.minutes <= minutes).MaxBy(static list => list!.minutes);

    private sealed class LastSeen
    {
        /// <summary>In ms; 0 for somebody new.</summary>
        public long at;
    }
}
