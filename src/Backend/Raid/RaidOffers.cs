using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Raid;

/// <summary>
/// What the raid sells for money: a new offer every morning, one for the whole raid, and one that can be bought again and again. They are
/// told in this order, without those that are sold.
/// </summary>
internal static class RaidOffers
{
    public static RaidOfferResponse[] Tell(Visit visit, QuestConfig.RaidConfig config, RaidHost.Kept kept, MiniEventInfo info)
    {
        long morning = NextMorning(visit);
        return
        [
            .. new[]
            {
                Offer(config.dailyOffer, kept.dailySoldUntil == morning ? 0 : Math.Min(morning, info.endTime)), Offer(config.weeklyOffer, kept.weeklySoldIn == info.startTime ? 0 : info.endTime),
                Offer(config.unlimitedOffer, info.endTime),
            }.OfType<RaidOfferResponse>(),
        ];
    }

    public static void NoteSold(Visit visit, QuestConfig.RaidConfig config, RaidHost.Kept kept, string product)
    {
        if (product == config.dailyOffer)
            kept.dailySoldUntil = NextMorning(visit);
        else if (product == config.weeklyOffer)
            kept.weeklySoldIn = kept.info?.startTime ?? 0;
    }

    private static RaidOfferResponse? Offer(string? id, long endTime) =>
        string.IsNullOrEmpty(id) || endTime == 0 ? null : new RaidOfferResponse { offerID = id, endTime = endTime };

    /// <summary>When events change.</summary>
    private static long NextMorning(Visit visit)
    {
        var morning = visit.Now.Date.AddHours(visit.Settings.Calendar.hour);
        return new DateTimeOffset(morning <= visit.Now ? morning.AddDays(1) : morning, TimeSpan.Zero).ToUnixTimeMilliseconds();
    }
}
