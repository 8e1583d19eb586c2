using Plumora.Backend.Web;
using Plumora.Game.Player;

namespace Plumora.Backend.Calendar;

/// <summary>What the games announce before it is there.</summary>
internal static class Announcements
{
    private const string Campaign = "Campaign";

    extension(ServerSettings settings)
    {
        /// <summary>What the configuration names, new levels perhaps, and the next campaign of the calendar.</summary>
        public GameConfig.ComingSoonData FindComing()
        {
            var named = settings.MasterConfig.comingSoon?.items ?? [];
            if (settings.Calendar.FindNext(Campaign, settings.Clock.GetUtcNow().UtcDateTime) is not { } next)
                return new GameConfig.ComingSoonData { items = named };
            var campaign = new GameConfig.ComingSoonDataItem
            {
                timestamp = new DateTimeOffset(next).ToUnixTimeSeconds(), comingSoonType = ComingSoonType.Campaign, amount = 1, id = settings.Calendar.WeekOf(next).Id,
            };
            return new GameConfig.ComingSoonData { items = [.. named, campaign] };
        }
    }
}
