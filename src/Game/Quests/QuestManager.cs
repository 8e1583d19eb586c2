using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>
/// The player's quests and the campaign that they belong to. The server gives them; in between they go on here by the clock and by what
/// happens in levels, and each request tells the server how far they are.
/// </summary>
public sealed partial class QuestManager : SceneSingleton<QuestManager, SingletonPolicyDontDestroy>
{
    public const string DummyQuestIdPrefix = "Dummy_";
    private const float LongestDelay = 120;

    private static readonly QuestType[] s_questTypeValues = Enum.GetValues<QuestType>();

    private readonly Dictionary<QuestType, DateTime> m_schedule = [];

    /// <summary>Beginnings for which the server was asked in this run. It may still announce them.</summary>
    private readonly HashSet<string> m_checkedSchedule = [];

    private bool m_needSave;
    private DateTime m_nextQuestTime;
    private bool m_isStatusDue;
    private float m_delay = 1;

    public List<QuestBase> Quests => PlayerState.Current.Quests;

    /// <summary>The next beginning of a quest that isn't a daily one; the zero time without any.</summary>
    public DateTime NextQuestTime => m_nextQuestTime;

    public bool HasActiveQuest => Quests.Exists(static quest => quest.IsActive);

    /// <summary>Won, but its chest hasn't been opened.</summary>
    public QuestBase? FirstCompletedQuest => Quests.Find(static quest => quest.IsActive && quest.CalculateIsCompleted());

    public bool HasCompletedQuests => FirstCompletedQuest != null;

    public static bool IsMock(QuestBase quest) => quest.uniqueId.StartsWith(DummyQuestIdPrefix, StringComparison.Ordinal);

    public static QuestBase? ConstructByQuestType(QuestType type) => type switch
    {
        QuestType.Daily => new DailyQuest(),
        QuestType.SingleLifeLevels => new SingleLifeLevelsQuest(),
        QuestType.Levels => new LevelsQuest(),
        QuestType.Digger => new DiggerQuest(),
        _ => null,
    };

    public QuestBase? GetQuestById(string id) => Quests.Find(quest => quest.uniqueId == id);

    public T? GetQuestByType<T>(QuestType questType) where T : QuestBase => Quests.Find(quest => quest.questType == questType) as T;

    public CompleteLevelsQuest? GetActiveCompleteLevelsQuest() => PlayerState.Current.GetActiveCompleteLevelsQuest();

    /// <summary>The one that began first.</summary>
    public CompleteLevelsQuest? GetActiveCampaignQuest(string campaignId) =>
        Quests.OfType<CompleteLevelsQuest>().Where(quest => quest.IsActive && quest.groupId == campaignId).MinBy(static quest => quest.startTime);

    /// <summary>The end of time without one.</summary>
    public DateTime GetNearestEndTimeOfActiveQuest() =>
        Quests.Where(static quest => quest.IsActive).Select(static quest => quest.endTime).DefaultIfEmpty(DateTime.MaxValue).Min();

    /// <summary>For the game's server. What was won shortly before the end still counts, so ended quests are told too.</summary>
    public List<RequestPlayerStatus.QuestProgress> GetQuestsProgress() =>
    [
        .. Quests.Where(static quest => quest.IsActive || quest.IsExpired).Select(static quest => new RequestPlayerStatus.QuestProgress
        {
            questId = quest.uniqueId,
            progress =
            [
                .. quest.GetObjectives().Select(static objective => new RequestPlayerStatus.QuestObjectiveProgress
                {
                    type = objective.type, progress = objective.progress, progressTime = objective.progressTime,
                }),
            ],
        }),
    ];

    /// <summary>A piece of a level's board is gone; some quests count them.</summary>
    public void HandleTileDestroyed(TileObject.Type objType)
    {
        foreach (var quest in Quests)
            m_needSave |= quest.IsActive && quest.HandleTileDestroyed(objType);
    }

    /// <summary>Also for quests whose time has run out since: the level began within it.</summary>
    public void HandleLevelCompleted(WonLevel win)
    {
        foreach (var quest in Quests)
            m_needSave |= quest.HandleLevelCompleted(win);
    }

    public void HandleLevelFailed(LevelNotes notes)
    {
        foreach (var quest in Quests)
            m_needSave |= quest.IsActive && quest.HandleLevelFailed(notes);
    }

    public void ResetLastLevelAttempts(WonLevel win)
    {
        foreach (var quest in Quests)
            m_needSave |= quest.ResetLastLevelAttempts(win);
    }

    public void SetQuestState(QuestBase quest, QuestState newState, bool forceNotify)
    {
        var before = quest.state;
        quest.state = newState;
        if (before != newState || forceNotify)
            TellState(quest, before);
        if (quest.IsRewarded)
            Quests.Remove(quest);
    }

    /// <summary>Together with the belongings: what was paid for a quest's progress is stored in the same moment.</summary>
    public void Save()
    {
        m_needSave = false;
        Inventory.Instance?.Save();
    }

    /// <summary>The player starts over.</summary>
    public void Reset()
    {
        Quests.Clear();
        CurrentCampaignData = null;
    }

    /// <summary>The server's answer has been taken over; tells what it has changed.</summary>
    internal void UpdateFromData(PlayerRecords player)
    {
        NoteNextCampaign(player.NextCampaign);
        if (player.QuestSchedule is { } schedule)
            NoteSchedule(schedule);
        foreach (var (quest, before) in player.QuestNews.ToArray())
            TellState(quest, before);
        player.QuestNews.Clear();
        ReportInvalidCampaign();
        m_needSave = true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.TurnStarted, OnTurnStarted);
    }

    protected override void OnFirstRun() => TellOfCampaign();

    protected override void Tick()
    {
        m_delay += World.Time.Delta;
        if (m_delay > 1)
        {
            m_delay = 0;
            FollowClock();
        }

        if (!m_needSave)
            return;
        m_needSave = false;
        QuestsFeature.Store(PlayerState.Current);
    }

    private void OnTurnStarted()
    {
        if (LevelManager.Instance is not { TurnCounter: 1 })
            return;
        foreach (var quest in Quests)
            m_needSave |= quest.IsActive && quest.HandleFirstTurnCompleted();
    }

    private void FollowClock()
    {
        if (GameProgress.Instance is not { } progress)
            return;
        var now = progress.ServerUtcNow;
        foreach (var quest in Quests.ToArray())
            SetQuestState(quest, now < quest.startTime ? QuestState.NotStarted : now > quest.endTime ? QuestState.Expired : QuestState.Active, forceNotify: false);
        foreach (var kind in s_questTypeValues)
        {
            if (!m_schedule.TryGetValue(kind, out var start) || now <= start || !m_checkedSchedule.Add(kind + start.Ticks.ToString(System.Globalization.CultureInfo.InvariantCulture)))
                continue;
            m_schedule.Remove(kind);
            if (!m_isStatusDue)
                StartRoutine(PlayerStatusWithDelay(1 + (LongestDelay - 1) * Random.Shared.NextSingle()));
            return;
        }
    }

    /// <summary>All players' quests begin at the same moment, but they needn't all ask at the same moment.</summary>
    private IEnumerator PlayerStatusWithDelay(float delay)
    {
        m_isStatusDue = true;
        yield return Wait.Seconds(delay);
        m_isStatusDue = false;
        GameClient.Instance?.PlayerStatus(false, "QuestManagerUpdate");
    }

    private void NoteSchedule(QuestSchedule[] schedule)
    {
        m_schedule.Clear();
        m_nextQuestTime = default;
        foreach (var entry in schedule)
        {
            var kind = (QuestType)entry.questTypeId;
            if (!Enum.IsDefined(kind))
                continue;
            var start = DateTime.UnixEpoch.AddSeconds(entry.nextStart);
            m_schedule[kind] = start;
            if (kind != QuestType.Daily && (m_nextQuestTime == default || start < m_nextQuestTime))
                m_nextQuestTime = start;
        }
    }

    private void TellState(QuestBase quest, QuestState before)
    {
        m_needSave = true;
        // Whoever hears of it may give the notice at once, and takes the mark away again.
        quest.ShowStartingNotification |= quest.IsActive;
        EventManager.SendEvent(new QuestStateChangedEvent { prevState = before, quest = quest });
        if (quest.IsActive)
            GameAnalytics.QuestProgress(quest, 0, -1, quest.GetObjectives().FirstOrDefault()?.count ?? 0, isComplete: false);
    }
}
