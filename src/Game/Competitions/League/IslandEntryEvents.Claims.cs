using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Island;

/// <summary>How the player gets what an ended league has brought.</summary>
public sealed partial class IslandEntryEvents
{
    private static LeagueCycleManager? Leagues => LeagueCycleManager.Instance;

    /// <summary>Some league that the player was in is over, and its gifts wait.</summary>
    /// <param name="respectPopups">Not while another popup is in the way.</param>
    public static bool IsReadyToClaimLeagueRewards(bool respectPopups, bool isPeak) =>
        (!respectPopups || IsWayFree) && FindClaimable(isPeak).Any();

    /// <summary>A league's end can be shown now. Gifts that came without a word are shown, too.</summary>
    public static bool IsLeagueEndDue => IsWayFree && FindEnded().Any();

    /// <summary>The final board, then the gifts, then the next league. One league at a time.</summary>
    public static IEnumerator CoClaimLeagueRewards()
    {
        GameManager.Instance!.SetLeagueScore(0);
        if (Leagues is not { IsEndShown: false } leagues || !Hatch.IsOnline || !IsLeagueEndDue
            || Popups.GetPopup<PopupLeague>() is not { } board || Popups.GetPopup<PopupLeagueClaim>() is not { } claim)
        {
            yield break;
        }

        leagues.IsEndShown = true;
        try
        {
            yield return CoShowLeagueEnd(FindEnded().First(), board, claim);
        }
        finally
        {
            leagues.IsEndShown = false;
        }
    }

    /// <summary>The gifts lie ready; they are the player's before the board shows how it ended.</summary>
    public static IEnumerator CoClaimPeakLeagueRewards()
    {
        if (!IsReadyToClaimLeagueRewards(respectPopups: false, isPeak: true))
            yield break;
        ItemBundle? bundle = null;
        string id = "";
        foreach (string claimable in FindClaimable(isPeak: true).ToArray())
        {
            GameManager.Instance!.OnAfterChampionsLeague();
            GameConfig.Instance?.LoadMasterConfig(false);
            id = claimable;
            bundle = Inventory.Instance!.GetUnclaimedBundlesOfType(BundleSource.RankReward).Find(waiting => waiting.sourceData.TryGetValue("eventId", out var owner) && owner.ToString() == claimable);
            if (bundle != null)
                break;
        }

        if (bundle == null || Popups.GetPopup<PopupPeakLeague>() is not { } board)
            yield break;
        using (Popups.StatusBar.HoldCounters())
        {
            var answer = ClaimPeak(bundle, id);
            if (board.IsClosed)
            {
                board.SetData(id, PopupLeaderboard.Mode.RewardingSequence);
                yield return CoOpenAndWait(board);
            }
            else
            {
                board.Close();
                yield return board.UntilClosed();
            }

            if (answer.giftItems.Length > 0 && Popups.GetPopup<PopupLeagueClaim>() is { } claim)
            {
                claim.UpdateModel(id, isPeak: true, answer, isDebugClaim: false);
                yield return CoOpenAndWait(claim);
            }
        }

        GameClient.Instance?.PlayerStatus(false, "after_ct_claim");
    }

    private static IEnumerator CoShowLeagueEnd(string id, PopupLeague board, PopupLeagueClaim claim)
    {
        if (!board.IsClosed)
        {
            board.Close();
            yield return board.UntilClosed();
        }
        else if (FindClaimable(isPeak: false).Contains(id))
        {
            // Not for those who have missed the answer alone: they have seen the board, and are in another league by now.
            board.SetData(id, PopupLeaderboard.Mode.RewardingSequence);
            yield return CoOpenAndWait(board);
        }

        claim.UpdateModel(id, isPeak: false, null, isDebugClaim: false);
        yield return CoOpenAndWait(claim);
        if (Popups.HasPopup<PopupListOfLeagues>())
            yield return Popups.GetPopup<PopupListOfLeagues>().UntilClosed();
        Popups.StatusBar.CounterUpdateSuspended = false;
    }

    /// <summary>A board of the league itself is no obstacle.</summary>
    private static bool IsWayFree => !Popups.IsAnyPopupOpen && !Popups.IsAnyPopupOpening || Popups.IsPopupOpen<PopupLeague>();

    private static IEnumerable<string> FindClaimable(bool isPeak) =>
        isPeak ? GameProgress.Instance!.GetUnclaimedPeakLeagueIds().Where(IsClaimablePeakLeague) : GameProgress.Instance!.GetUnclaimedCampaignIds().Where(IsClaimableLeague);

    private static IEnumerable<string> FindEnded() => FindClaimable(isPeak: false).Prepend(GameProgress.Instance!.UntoldLeague.League).Where(IsClaimableLeague);

    /// <summary>All but the one that still runs.</summary>
    private static bool IsClaimableLeague(string id) =>
        id.Length > 0 && (Leagues?.CurrentLeagueInfo is not { } running || running.id != id || Leagues.CurrentLeagueEndTime < GameProgress.Instance!.ServerUtcNow);

    private static bool IsClaimablePeakLeague(string id) =>
        id.Length > 0 && !(PeakLeagueManager.Instance is { IsActive: true } league && league.GetLeagueId() == id);

    private static ClaimLeagueResponse ClaimPeak(ItemBundle bundle, string id)
    {
        GameAnalytics.ClaimBundle(bundle.id, "CtReward");
        GameAnalytics.LogRewards(bundle.items, "champions_tournament_claim");
        var answer = new ClaimLeagueResponse
        {
            giftItems = [.. bundle.items.Select(static gift => gift.Clone())],
            prevLeague = -1,
            rank = bundle.sourceData.TryGetValue("rank", out var rank) && rank.TryGetInt32(out int place) ? place : 0,
        };
        Inventory.Instance!.ApplyOperation(new Inventory.OperationClaimBundle(bundle.id));
        GameProgress.Instance!.SetLastClaimedCampaignId(id);
        // Its board is known as one of the peak league only as long as something of it waits.
        LeagueManager.Instance?.GetLeagueData(id);
        GameProgress.Instance.SetUnclaimedPeakLeagueIds();
        return answer;
    }
}
