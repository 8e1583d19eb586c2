/*
 * Keeps a list of past seasons with the player's own data, sends it along with each status it
 * fills in, and takes it back from a status the game still knows. Only the testers' call adds to
 * it here.
 */
using Plumora.Backend.Leagues;
using Plumora.Backend.Players;
using srv;

namespace Plumora.Backend.Quests;

/// <summary>The seasons that lie behind the player.</summary>
internal sealed class SeasonsHost : FeatureHost
{
    public override void AddCalls(CallBook calls) => calls.Add(
        "/dev/campaign/history", static (visit, call) => AddPast(visit, call.Text("room"), call.Flag("challenge")), onlyWithCheats: true);

    public override void Tell(Visit visit, PlayerStatusResponse status) =>
        status.campaignHistory = new CampaignHistory { entries = [.. visit.Own<PastSeasons>().entries] };

    /// <summary>
    /// Replaces the whole list; a status without a history leaves it empty.
    /// </summary>
    public override void BringBack(Visit visit, PlayerStatusResponse known) =>
        visit.Own<PastSeasons>().entries = [.. known.campaignHistory?.entries ?? []];

    private static PlayerStatusResponse AddPast(Visit visit, string room, bool hasLeague)
    {
        if (room.Length == 0)
            throw new RefusedCallException("A season belongs to a room");
        var entries = visit.Own<PastSeasons>().entries;
        // The number runs on over all rooms: after two seasons of any room, the next id ends in 3.
        var season = new CampaignHistoryEntry { campaignId = $"{room}-{entries.Count + 1}", roomId = room };
        if (hasLeague)
            (season.rank, season.tier) = PastLeague.Add(visit, season.campaignId);
        // Added last, so that a league that fails to be made leaves no season behind.
        entries.Add(season);
        return new PlayerStatusResponse();
    }

    private sealed class PastSeasons
    {
        public List<CampaignHistoryEntry> entries = [];
    }
}
