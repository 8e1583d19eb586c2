using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>The player's quests.</summary>
public sealed partial class QuestManager : SceneSingleton<QuestManager, SingletonPolicyDontDestroy>
{
    public List<CompleteLevelsQuest> Quests => PlayerState.Current.Quests;

    /// <summary>The running campaign; none between campaigns.</summary>
    public CampaignData? CurrentCampaign
    {
        get => PlayerState.Current.Campaign;
        set => PlayerState.Current.Campaign = value;
    }

    public bool IsCurrentCampaignRunning => CurrentCampaign != null;

    public bool IsChallengeCampaignHasActiveQuest =>
        CurrentCampaign is { } campaign && Array.Exists(campaign.items, item => item.state == QuestState.Active);

    public bool HasActiveQuest => Quests.Exists(static quest => quest.IsActive);

    /// <summary>The end of time without one.</summary>
    public DateTime GetNearestEndTimeOfActiveQuest() =>
        Quests.Where(static quest => quest.IsActive).Select(static quest => quest.endTime).DefaultIfEmpty(DateTime.MaxValue).Min();

    /// <summary>When the next season and the next break begin.</summary>
    public DateTime m_nextSeasonTime, m_nextOffSeasonTime;

    public enum UpcomingType
    {
        Nothing = 0,
        Season = 1,
        OffSeason = 2,
    }

    public UpcomingType WhatIsUpcoming()
    {
        if (GameProgress.Instance?.LastLevelIndex < GameConfig.CampaignEnabledAtLevel)
            return UpcomingType.Nothing;
        bool isBreakNext = TimeUtils.IsInFuture(m_nextOffSeasonTime);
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

    /// <summary>For the game's server.</summary>
    public List<RequestPlayerStatus.QuestProgress> GetQuestsProgress() => [];

    /// <summary>A piece of a level's board is gone; some quests count them.</summary>
    public void HandleTileDestroyed(TileObject.Type type)
    {
    }

    /// <summary>Every quest of the running campaign is finished.</summary>
    public bool IsMainCampaignCompleted => CurrentCampaign is { } campaign && Array.TrueForAll(campaign.items, static item => item.state == QuestState.Rewarded);

    public void ResetLastLevelAttempts()
    {
    }

    /// <summary>Opens the running campaign; the origin says from where.</summary>
    public void EnterCampaign(string origin)
    {
    }

    public CompleteLevelsQuest? GetActiveCompleteLevelsQuest() => PlayerState.Current.GetActiveCompleteLevelsQuest();
}

public sealed partial class CompleteLevelsQuest
{
    public string uniqueId = "";
    public string groupId = "";
    public QuestType questType;
    public QuestState state;
    public DateTime startTime, endTime;
    public int initialIndex = -1;

    public bool IsActive => state == QuestState.Active;

    public bool IsExpired => state == QuestState.Expired;

    public QuestObjective? Objective { get; set; }

    public int CurrentLevelIndex => 0;

    /// <summary>None once all levels are won.</summary>
    public string? CurrentLevelName => null;

    public int GetLastPlayedLevelAttempts() => 0;

    public int GetLastPlayedLevelIndex() => 0;

    public string GetAnalyticsId() => $"{(long)(startTime - DateTime.UnixEpoch).TotalSeconds}_{(int)questType}_{(initialIndex >= 0 ? 1 : 0)}";
}

public partial class QuestObjective
{
    public int count;
}

public sealed partial class DiggerObjective : QuestObjective
{
    /// <summary>One bit for each cell that was dug.</summary>
    public long fieldBits;

    public void DigHole(int cell) => fieldBits |= 1L << (cell % 64);
}

public enum QuestState
{
    Active = 0,
    Expired = 1,
    Rewarded = 2,
    NotStarted = 3,
}

public enum QuestObjectiveType
{
    ClearLevels = 0,
    CollectItems = 1,
    ExternalLevels = 2,
}
