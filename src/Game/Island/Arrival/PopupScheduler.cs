using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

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
        Critical("InviteHatchlingBreak", isBreak: true),
        Critical("LeagueEvents"),
        Critical("SandCastleEnd"),
        Critical("BattlePassEnd"),
        Critical("MicroEventEnd"),
        Critical("SuperStreakEnd"),
        Critical("SocialBingoEnd"),
        Critical("GrandPrixEnd"),
        Critical("ColorPartyEnd"),
        Critical("TreasureHuntEnd"),
        Critical("LeagueEnd"),
        Critical("PeakLeagueEnd"),
        Critical("WelcomeBack"),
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

    /// <summary>For steps that show rewards: nothing may open over them, nor they over what the player has opened meanwhile.</summary>
    private static IEnumerator WaitUntilFree()
    {
        while (IsAnyPopupBusy || Popups.ChestUnboxer.IsChestUnboxerOpening)
            yield return null;
    }

    private static ScheduleEntry Critical(string step, bool isBreak = false) => new() { methodId = step, isCritical = true, isBreak = isBreak };

    private static ScheduleEntry Ordinary(string step, float rest = 0, bool isBreak = false) =>
        new() { methodId = step, restInterval = rest, isBreak = isBreak };
}
