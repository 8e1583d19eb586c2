/*
 * Claims the reward bundles of ended team bingos through BundleClaims.CoClaimAll, which is given a
 * callback for a bundle and its gifts. The callback logs both milestones and returns the popup's
 * routine. League, start time, milestones and ranks are read from the bundle's own data through
 * Read, so no running event is needed.
 */
using System.Collections;
using System.Text.Json;
using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class BingoLogic
{
    /// <summary>Teams whose bingo has ended: where the player and the team stood, and what both are worth.</summary>
    public static IEnumerator IE_ClaimRewardOnEventEnded() => BundleClaims.CoClaimAll(BundleSource.SocialBingoLeaderboard, "social_bingo_after_ended", static (bundle, gifts) =>
    {
        // A JSON null becomes an empty league.
        string league = Read(bundle, "teamLeagueID").GetString() ?? "";
        long start = Read(bundle, "start").GetInt64();
        GameAnalytics.SocialBingoAction(league, start, "personal_milestone_reached", Read(bundle, "personalMilestoneReach").GetInt32());
        GameAnalytics.SocialBingoAction(league, start, "team_milestone_reached", Read(bundle, "teamMilestoneReach").GetInt32());
        return PopupCompetitionReward.CoShow<PopupSocialBingoEnded>(popup => popup.UpdateModel(Read(bundle, "personalRank").GetInt32(), Read(bundle, "teamRank").GetInt32(), gifts));
    });

    private static JsonElement Read(ItemBundle bundle, string name) => bundle.sourceData[name];
}
