using Plumora.Backend.Players;
using Plumora.Game.Player;

namespace Plumora.Backend.Quests;

/// <summary>What a week brings: where, and with whom. All players of a server have the same.</summary>
/// <param name="Room">None for an off-season.</param>
/// <param name="Hatchling">After whom the campaign is named; none for some off-seasons.</param>
/// <param name="Host">Who is seen in its quests, and whose outfits lie in their chests.</param>
internal sealed record CampaignPlan(string Id, string Room, string Hatchling, string Host)
{
    private const int DaysOfWeek = 7;

    /// <summary>Testers have any week's campaign now.</summary>
    public static CampaignPlan Of(Visit visit, QuestConfig.CampaignConfig config, DateTime start, int? chosen = null)
    {
        var week = visit.Settings.Calendar.WeekOf(start);
        var weeks = config.weeks is { Length: > 0 } known ? known : [new QuestConfig.CampaignWeek()];
        int number = (int)((week.Start - DateTime.UnixEpoch).TotalDays / DaysOfWeek);
        if (chosen is { } wanted)
            number = number / weeks.Length * weeks.Length + wanted;
        var (round, place) = Math.DivRem(number, weeks.Length);
        var plan = weeks[place];
        string[] hosts =
        [
            .. (visit.Player.Config().roomConfigs ?? []).Where(room => room.roomId == plan.hostsFrom)
                .SelectMany(static room => room.roomHatchlings ?? []).Select(static entry => entry.hatchling ?? ""),
        ];
        int turn = round * weeks.Count(other => other.hostsFrom == plan.hostsFrom) + weeks.Take(place).Count(other => other.hostsFrom == plan.hostsFrom);
        string host = hosts.Length > 0 ? hosts[turn % hosts.Length] : "";
        return new CampaignPlan(week.Id, plan.room, plan.isNameless ? "" : host, host);
    }
}
