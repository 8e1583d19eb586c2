using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>
/// What waits for the player at home, one after another. To add a step, write it as a method in a part of this class that lies in
/// its feature's folder; its place in the order stands here already.
/// </summary>
public sealed partial class PopupScheduler : RoutineScheduler, IPopupCompanion
{
    private const int Day = 24;
    private const int OfferRest = 4;

    private static readonly ScheduleEntry[] s_order =
    [
        Critical("CollectionRevamp"),
        Critical("RoomIntro"),
        // Before the break, which ends the walk: the last hatchling moves in with the last level, and no further win would bring the feathers.
        Critical("LeagueEvents"),
        Critical("InviteHatchlingBreak", isBreak: true),
        Claim("SandCastleEnd"),
        Claim("BattlePassEnd"),
        Claim("MicroEventEnd"),
        Claim("SuperStreakEnd"),
        Claim("SocialBingoEnd"),
        Claim("GrandPrixEnd"),
        Claim("ColorPartyEnd"),
        Claim("TreasureHuntEnd"),
        Claim("LeagueEnd"),
        Claim("PeakLeagueEnd"),
        Claim("WelcomeBack"),
        Critical("PreRegRewardBreak", isBreak: true),
        Critical("PromoRewardBreak", isBreak: true),
        Critical("SeasonEventsBreak", isBreak: true),
        Critical("OffSeasonEventsBreak", isBreak: true),
        Ordinary("PeakLeagueIntro", Day),
        Ordinary("CampaignIntro"),
        Ordinary("GlintTutorial", Day),
        Ordinary("BingoEvent", Day),
        Ordinary("CollectEvent", Day),
        Ordinary("DreamEvent", Day),
        Ordinary("StreakEvent"),
        Ordinary("GrandPrixEvent"),
        Ordinary("ColorPartyEvent"),
        Ordinary("TreasureHuntEvent"),
        Ordinary("BattlePassOffer"),
        Ordinary("AvatarCreation", Day),
        Ordinary("IslandOffers", OfferRest),
        Ordinary("NewsFeed", Day),
        Ordinary("FBPromo", Day),
        // It succeeds on every walk as long as the first quest waits, so nothing could follow it.
        Ordinary("QuestIntroBreak", isBreak: true),
    ];

    public PopupScheduler()
    {
        m_limit = 1;
        m_priorityList = [.. s_order.Where(static entry => Find(typeof(PopupScheduler), entry.methodId) != null)];
    }

    private static PopupManager Popups => PopupManager.Instance!;

    private static bool IsAnyPopupBusy => Popups.IsAnyPopupOpen || Popups.IsAnyPopupOpening;

    public override IEnumerator RunRoutine(string methodId)
    {
        var steps = base.RunRoutine(methodId);
        return Array.Exists(s_order, entry => entry.methodId == methodId && entry.isClaim) ? WhenFree(steps) : steps;
    }

    /// <summary>What the player has opened meanwhile is theirs, and of rewards one reveal runs at a time.</summary>
    private static IEnumerator WhenFree(IEnumerator steps)
    {
        while (IsAnyPopupBusy || Popups.ChestUnboxer.IsChestUnboxerOpening)
            yield return null;
        try
        {
            while (steps.MoveNext())
                yield return steps.Current;
        }
        finally
        {
            (steps as IDisposable)?.Dispose();
        }
    }

    /// <summary>For the end of an event: what it has left for the player, if anything.</summary>
    private static IEnumerator ClaimOwed(BundleSource source, Func<IEnumerator> claim)
    {
        bool isOwed = Inventory.Instance!.HasUnclaimedBundlesOfType(source);
        if (isOwed)
            yield return claim();
        yield return isOwed;
    }

    private static IEnumerator ClaimLeftOver(BundleSource source, string titleId, string origin) =>
        ClaimOwed(source, () => BundleClaims.CoClaimLeftOver(source, titleId, origin));

    private static ScheduleEntry Critical(string step, bool isBreak = false) => new() { methodId = step, isCritical = true, isBreak = isBreak };

    private static ScheduleEntry Claim(string step) => new() { methodId = step, isCritical = true, isClaim = true };

    private static ScheduleEntry Ordinary(string step, float rest = 0, bool isBreak = false) =>
        new() { methodId = step, restInterval = rest, isBreak = isBreak };
}
