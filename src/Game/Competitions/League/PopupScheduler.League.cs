using System.Collections;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

/// <summary>What the leagues have for the player at home.</summary>
public sealed partial class PopupScheduler
{
    /// <summary>
    /// Before a new hatchling, which ends the walk: the last one moves in with the last level, and no further win would bring the feathers.
    /// </summary>
    [ArrivalStep(30)]
    public IEnumerator LeagueEvents()
    {
        bool isShown = IslandEntryEvents.IsNeedOpenPopupLeague;
        yield return IslandEntryEvents.CoRunLeagueEvents(IslandMenus.Instance?.FeatureButtons.Find<LeagueButton>());
        yield return isShown;
    }

    [ArrivalStep(140)]
    public IEnumerator LeagueEnd()
    {
        bool isReady = Hatch.IsOnline && IslandEntryEvents.IsLeagueEndDue;
        if (isReady)
            yield return IslandEntryEvents.CoClaimLeagueRewards();
        yield return isReady;
    }

    [ArrivalStep(145)]
    public IEnumerator PeakLeagueEnd()
    {
        bool isReady = IslandEntryEvents.IsReadyToClaimLeagueRewards(respectPopups: true, isPeak: true);
        if (isReady)
            yield return IslandEntryEvents.CoClaimPeakLeagueRewards();
        yield return isReady;
    }

    [ArrivalStep(300, RestHours = 24)]
    public IEnumerator PeakLeagueIntro() => PeakLeagueManager.Instance is { CurrentStatus: LeagueCycleManager.LeagueStatus.ReadyToActivate }
        ? CoShowPopup(Popups.GetPopup<PopupPeakLeagueIntro>())
        : Answer(false);

    /// <summary>Before the player stands on a board they say who they are.</summary>
    [ArrivalStep(410, RestHours = 24)]
    public IEnumerator AvatarCreation()
    {
        bool isKnown = GameProgress.Instance!.GetNameSeed() != 0 || Hatch.Services is { IsFBConnected: true } or { IsAppleConnected: true };
        bool isWanted = Hatch.IsOnline && !isKnown
            && (LeagueCycleManager.Instance is { IsLeaguesUIActive: true } || MiniEventManager.Instance is { IsTreasureHuntRunning: true });
        return isWanted ? CoShowPopup(Popups.GetPopup<PopupLeaderboardProfileChoice>()) : Answer(false);
    }

    private static IEnumerator CoShowPopup(PopupBase? popup)
    {
        popup?.Open();
        if (popup != null)
            yield return popup.UntilClosed();
        yield return popup != null;
    }
}
