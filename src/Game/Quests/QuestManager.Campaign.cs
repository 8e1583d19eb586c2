/*
 * Answers questions about the player's campaign and notes when the next one begins. The campaign
 * lives in PlayerState.Current, so the queries work from it on each call; without one the flags
 * are false and the times fall back to the Unix epoch. The start times of the next season and
 * off-season are kept in fields instead: NoteNextCampaign fills them from the server's answer, and
 * WhatIsUpcoming compares them with the clock. EnterCampaign records the visit through NoteEntry
 * before it opens the screen and sends its event.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Quests;

public sealed partial class QuestManager
{
    /// <summary>When the next season and the next off-season begin; the zero time for the one that doesn't come next.</summary>
    public DateTime m_nextSeasonTime, m_nextOffSeasonTime;

    public enum UpcomingType
    {
        Nothing = 0,
        Season = 1,
        OffSeason = 2,
    }

    /// <summary>The current campaign; none between campaigns.</summary>
    public CampaignData? CurrentCampaignData
    {
        get => PlayerState.Current.Campaign;
        set => PlayerState.Current.Campaign = value;
    }

    public NextCampaign? GetNextCampaign() => PlayerState.Current.NextCampaign;

    public DateTime CurrentCampaignStartTime => DateTime.UnixEpoch.AddMilliseconds(CurrentCampaignData?.startTime ?? 0);

    public DateTime CurrentCampaignEndTime => DateTime.UnixEpoch.AddMilliseconds(CurrentCampaignData?.endTime ?? 0);

    public DateTime NextChallengeQuestStart => DateTime.UnixEpoch.AddMilliseconds(CurrentCampaignData?.nextQuestStartTimestamp ?? 0);

    /// <summary>Neither its first moment nor its last one belongs to it.</summary>
    public bool IsCurrentCampaignRunning =>
        CurrentCampaignData != null && GameProgress.Instance?.ServerUtcNow is { } now && now > CurrentCampaignStartTime && now < CurrentCampaignEndTime;

    /// <summary>All quests of the main line have been rewarded.</summary>
    public bool IsMainCampaignCompleted =>
        CurrentCampaignData is { } campaign && Array.TrueForAll(campaign.items, static item => item.isChallenge || item.state == QuestState.Rewarded);

    public bool IsChallengeCampaignHasActiveQuest =>
        CurrentCampaignData is { } campaign && Array.Exists(campaign.items, static item => item.isChallenge && item.state == QuestState.Active);

    /// <summary>
    /// A campaign whose items are all challenges counts as completed in its main line, so it is
    /// waiting whenever none of them is active.
    /// </summary>
    public bool IsChallengeCampaignWaiting => IsMainCampaignCompleted && !IsChallengeCampaignHasActiveQuest;

    public bool IsChallengeModeQuest(string questId) =>
        CurrentCampaignData is { } campaign && Array.Exists(campaign.items, item => item.isChallenge && item.questId == questId);

    public QuestGroupItem? GetQuestGroupItem(string id) => CurrentCampaignData is { } campaign ? Array.Find(campaign.items, item => item.questId == id) : null;

    /// <summary>Its chest was opened, perhaps on another device: then a quest that is still in sight here doesn't know of it.</summary>
    public bool IsRewarded(QuestBase? quest) => quest != null && GetQuestGroupItem(quest.uniqueId) is { state: QuestState.Rewarded };

    /// <summary>
    /// Counts challenges as well as quests of the main line.
    /// </summary>
    public int GetFinishedQuestCount() => CurrentCampaignData?.items.Count(static item => item.state == QuestState.Rewarded) ?? 0;

    public UpcomingType WhatIsUpcoming()
    {
        // Without a GameProgress instance the comparison with null is false, so the level check
        // holds nothing back.
        if (GameProgress.Instance?.LastLevelIndex < GameConfig.CampaignEnabledAtLevel)
            return UpcomingType.Nothing;
        bool isBreakNext = TimeUtils.IsInFuture(m_nextOffSeasonTime);
        // The earlier of two future times wins, and a time that has passed drops out. With a
        // season in 2 days and an off-season in 5 the result is Season; the other way round, or at
        // equal times, it is OffSeason.
        if (TimeUtils.IsInFuture(m_nextSeasonTime) && (!isBreakNext || m_nextSeasonTime < m_nextOffSeasonTime))
            return UpcomingType.Season;
        return isBreakNext ? UpcomingType.OffSeason : UpcomingType.Nothing;
    }

    public DateTime TimeOfUpcomingEvent(UpcomingType type) => type switch
    {
        UpcomingType.Season => m_nextSeasonTime,
        UpcomingType.OffSeason => m_nextOffSeasonTime,
        _ => default,
    };

    /// <summary>Opens the current campaign; the origin says from where.</summary>
    public void EnterCampaign(string origin)
    {
        if (CurrentCampaignData is not { } campaign)
        {
            Log.Info("Enter Campaign :: campaignData is null");
            return;
        }

        NoteEntry(campaign, origin);
        CampaignScreen.Enter();
        EventManager.SendSimpleEvent(Events.CampaignEntered);
    }

    /// <summary>The player knows it from now on, whatever has opened its screen.</summary>
    internal void NoteEntry(CampaignData campaign, string origin)
    {
        if (campaign.IsOffSeason)
        {
            GameAnalytics.UIAction("offseason_event", "click", "open_offseason", origin);
            OffSeason.SetOffSeasonStarted(campaign.id);
        }
        else
        {
            GameAnalytics.UIAction("seasonal_event", "click", "open_seasonal_or_season", origin);
            // The key contains the campaign id, so each season is marked on its own.
            UserPrefs.Instance?.SetInt("SeasonEntered" + campaign.id, 1);
            Season.SetSeasonStarted(campaign.id);
            Season.ForgetFinishedChallenge();
        }
    }

    /// <summary>What was stored of a campaign is there again.</summary>
    internal void TellOfCampaign()
    {
        if (CurrentCampaignData != null)
            StartRoutine(SendCampaignDataReceivedOnNextFrame());
    }

    private static IEnumerator SendCampaignDataReceivedOnNextFrame()
    {
        yield return Wait.EndOfFrame;
        // Adds a single frame when nobody is logged in; it doesn't wait for the login, and the
        // event goes out either way.
        if (Hatch.Services is not { IsLoggedIn: true })
            yield return null;
        EventManager.SendSimpleEvent(Events.CampaignDataReceived);
    }

    private void NoteNextCampaign(NextCampaign? next)
    {
        // No news keeps the times noted earlier.
        if (next == null)
            return;
        // This start time is in seconds, whereas those of CampaignData are in milliseconds. An
        // empty room id means an off-season. The other field is reset in the same step, so at most
        // one of the two holds a time.
        var start = DateTime.UnixEpoch.AddSeconds(next.startTime);
        (m_nextSeasonTime, m_nextOffSeasonTime) = next.roomId.Length == 0 ? (default, start) : (start, default(DateTime));
    }

    /// <summary>
    /// Only logs and repairs nothing. UpdateFromData calls it after the server's answer has been
    /// taken over; outside the campaign's running time it stays silent.
    /// </summary>
    private void ReportInvalidCampaign()
    {
        if (!IsCurrentCampaignRunning || CurrentCampaignData is not { } campaign)
            return;
        if (Array.TrueForAll(campaign.items, static item => item.isChallenge))
            Log.Info("QuestManager :: Invalid Campaign :: linear mode is empty");
        if (!TimeUtils.IsInFuture(NextChallengeQuestStart) && !IsChallengeCampaignHasActiveQuest)
            Log.Info("QuestManager :: Invalid Campaign :: no challenge quest when timer has run out");
    }
}
