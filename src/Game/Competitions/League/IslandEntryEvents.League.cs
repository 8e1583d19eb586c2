using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

/// <summary>Feathers fly home, and ended leagues hand over what they brought. All of it waits until the player is online.</summary>
public sealed partial class IslandEntryEvents
{
    /// <summary>After this arrival the league shows the player their place for the first time.</summary>
    public static bool IsNeedOpenPopupLeague => IsBringingFeathers && IsFirstBoardDue;

    private static bool IsBringingFeathers =>
        HasCameFromWonLevel && GameManager.Instance is { LeagueScore: > 0 } && LeagueCycleManager.Instance is { IsCurrentLeagueRunning: true };

    /// <summary>Feathers that came just after a week's end counted in the old league; in the new one the player has no place yet.</summary>
    private static bool IsFirstBoardDue =>
        Hatch.IsOnline && LeagueCycleManager.Instance?.CurrentLeagueInfo is { isLeaderboardReady: true } league && !GameProgress.Instance!.IsLeagueRewardConsumed(league.id);

    private static PopupManager Popups => PopupManager.Instance!;

    /// <summary>The last level's feathers fly into the button. In a new league its board follows, and a gift.</summary>
    public static IEnumerator CoRunLeagueEvents(LeagueButton? button)
    {
        if (!IsBringingFeathers)
            yield break;
        using (new InputHold())
        {
            if (button != null)
                yield return button.CoFlyLeagueScoreToButton(GameManager.Instance!.LeagueScore);
            GameManager.Instance!.SetLeagueScore(0);
        }

        if (!IsFirstBoardDue || Popups.GetPopup<PopupLeague>() is not { } board)
            yield break;
        board.SetData(LeagueCycleManager.Instance!.CurrentLeagueInfo!.id, PopupLeaderboard.Mode.FirstFlow);
        yield return CoOpenAndWait(board);
        if (LeagueCycleManager.Instance is { IsCurrentLeagueRunning: true } && Popups.GetPopup<PopupLeagueWelcomeReward>() is { } welcome)
            yield return CoOpenAndWait(welcome);
    }

    private static IEnumerator CoOpenAndWait(PopupBase popup)
    {
        using (new InputHold())
        {
            popup.Open();
            while (popup is { IsAlive: true, IsOpening: true })
                yield return null;
        }

        yield return popup.UntilClosed();
    }
}
