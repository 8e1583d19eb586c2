using Plumora.Backend.Calendar;
using srv;

namespace Plumora.Backend.Leagues;

/// <summary>What is kept of a player in the leagues.</summary>
internal sealed class LeagueRecord
{
    /// <summary>From 0, the lowest.</summary>
    public int league;

    /// <summary>Leagues in which the player has feathers and whose gifts wait, the newest last.</summary>
    public List<string> open = [];

    public List<Claim> claims = [];

    /// <summary>The league whose welcome gift the game has asked for, and the one whose gift is opened.</summary>
    public string greeted = "", welcomed = "";

    /// <summary>Unopened welcome gifts at the last look.</summary>
    public int keys;

    /// <summary>A tester has ended this week's league so often, the last time at this moment.</summary>
    public string cutWeek = "";

    public int cuts;
    public long cutAt;

    /// <summary>A league is called like its week, as a campaign is.</summary>
    public string NameOf(OpenTime week)
    {
        // A week that was cut begins later, on the same or another day.
        return cuts > 0 && week.StartMs == cutAt ? $"{cutWeek}-{cuts}" : week.Id;
    }

    /// <summary>What was paid for a league. Asked again, the answer is the same.</summary>
    internal sealed class Claim
    {
        public string id = "";
        public int league;
        public int rank;
        public GachaGiftItem[] gifts = [];

        /// <summary>The device that has asked for them shows them.</summary>
        public Guid wish;
    }
}
