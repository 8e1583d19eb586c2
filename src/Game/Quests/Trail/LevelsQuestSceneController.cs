using System.Collections;
using System.Numerics;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>The path of a quest's levels, with a chest at its end. Whoever comes from a level sees there what it has changed.</summary>
public sealed partial class LevelsQuestSceneController : QuestSceneController
{
    private const float CameraMinX = 0;
    private const float CameraMaxX = 124;
    private const string KeyProgress = "LevelsQuestProgress";
    private const string KeyQuest = "LevelsQuestProgressOf";
    private const string KeyLastState = "QuestIslandLastState";

    public Vector3 m_hatchlingOffsetOnNode = new(0, 0.13f, 0);
    public Camera m_camera = null!;
    public float m_delayBeforeLevelInfoPopup = 0.3f;

    private readonly List<EventLevelNode> m_activeLevelNodes = [];
    private IslandCameraScroller m_cameraScroller = null!;
    private Model m_model = new();
    private float m_startX;
    private bool m_animInProgress;

    /// <summary>The path shows the hatchling at the chest.</summary>
    public bool IsVictory => m_activeLevelNodes.Count == Math.Clamp(GetSavedProgress(), 0, m_activeLevelNodes.Count);

    public float GoalXPosition => m_chestParent.Transform.Position.X;

    private static Shown Path => World.Current.Slot<Shown>();

    /// <summary>How far the path was seen last; below the quest's own progress there is something to show.</summary>
    public static int GetSavedProgress() => Path.Progress;

    public static int GetCurrentSavedProgress() => Path.Progress;

    public static void SetCurrentSavedProgress(int progress) => Path.Progress = progress;

    public static void ReadCurrentSavedProgress() => Path.Progress = UserPrefs.Instance?.GetInt(KeyProgress, Path.Progress) ?? Path.Progress;

    public static void SetSavedProgress(int progress)
    {
        UserPrefs.Instance?.SetInt(KeyProgress, progress);
        Path.Progress = progress;
    }

    /// <summary>What the path hasn't shown yet; on a new one that is all.</summary>
    public static int CountUnseen(CompleteLevelsQuest quest) =>
        quest.Objective.progress - (UserPrefs.Instance?.GetString(KeyQuest) == quest.uniqueId ? GetSavedProgress() : 0);

    /// <summary>The path stands as it did before the last level.</summary>
    internal static void ShowAgain(CompleteLevelsQuest quest)
    {
        Take(quest);
        SetSavedProgress(quest.CurrentLevelIndex - 1);
    }

    public EventLevelNode GetLevelNode(int index) => m_activeLevelNodes[index];

    public Vector3 GetHatchlingNodePosition(int index) =>
        (m_activeLevelNodes.Count > 0 ? GetLevelNode(Math.Clamp(index, 0, m_activeLevelNodes.Count - 1)).Transform.Position : ChestLanding) + m_hatchlingOffsetOnNode;

    public void SetCameraX(float x) =>
        m_camera.Transform.LocalPosition = m_camera.Transform.LocalPosition with { X = Math.Clamp(x, CameraMinX, CameraMaxX) };

    public void ScrollCameraTo(float x, float duration, bool unlockAfterDone)
    {
        if (m_model.IsLong)
            m_cameraScroller.MoveToPosition(m_camera.Transform.Position with { X = x }, duration, unlockAfterDone);
    }

    protected override void OnCreate()
    {
        SetupChest();
        ReadCurrentSavedProgress();
        m_startX = m_camera.Transform.LocalPosition.X;
        m_cameraScroller = m_camera.Get<IslandCameraScroller>()!;
        m_cameraScroller.OnAnimationSkipped += OnFirstTimeAnimationSkipped;
    }

    protected override void OnDestroyed() => m_cameraScroller.OnAnimationSkipped -= OnFirstTimeAnimationSkipped;

    protected override void OnFirstRun() => StartRoutine(CoStart());

    private IEnumerator CoStart()
    {
        var quest = GameManager.Instance!.CurrentQuest;
        m_model = quest == null ? RecallModel() : Describe(quest);
        var surroundings = QuestScenery.AddBackground(m_model.questType);
        CreateLevelNodes();
        foreach (var node in m_activeLevelNodes)
            QuestScenery.ClearAround(surroundings, node.Transform.Position);
        QuestScenery.ClearAround(surroundings, m_chestParent.Transform.Position);
        CreateCamera();
        if (quest == null)
        {
            yield return CoLeaveWithoutQuest();
            yield break;
        }

        ActiveQuest = quest;
        if (Path.Quest != quest)
        {
            SetSavedProgress(quest.CurrentLevelIndex);
            Take(quest);
        }

        var replay = ChooseReplay(quest);
        if (replay == Replay.None)
            SetSavedProgress(quest.CurrentLevelIndex);
        LayOut(GetSavedProgress());
        m_ui.PlayButtonVisible = !quest.CalculateIsCompleted();
        m_ui.HideAllButtons();
        if (quest.CurrentLevelIndex == 0 && GameProgress.Instance!.LastStartedQuest != quest.uniqueId)
        {
            GameProgress.Instance.LastStartedQuest = quest.uniqueId;
            yield return FirstTimeAnimation();
            Explain(quest);
        }

        while (Popups.Transition.IsActive)
            yield return null;
        m_ui.ShowAllButtons();
        m_ui.FeatureButtons.Arrive();
        yield return IslandEntryEvents.CoRunLeagueEvents(m_ui.LeagueButton);
        Play(replay, quest);
        StartRoutine(ExpireCheck());
        if (replay != Replay.None || quest.IsExpired)
            yield break;
        while (m_animInProgress)
            yield return null;
        EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
    }

    private static void Take(CompleteLevelsQuest quest)
    {
        Path.Quest = quest;
        UserPrefs.Instance?.SetString(KeyQuest, quest.uniqueId);
    }

    /// <summary>The quest went while its scene was on the way, perhaps with the player's device.</summary>
    private IEnumerator CoLeaveWithoutQuest()
    {
        Path.Quest = null;
        SetSavedProgress(0);
        m_eventHatchling.Transform.LocalPosition = GetHatchlingNodePosition(0);
        yield return m_ui.CoShowExpired(null);
        m_ui.ExitScene(showHub: true);
    }

    private static Model Describe(CompleteLevelsQuest quest)
    {
        var model = new Model { levelCount = quest.Objective.count, questType = quest.questType };
        UserPrefs.Instance?.SetString(KeyLastState, JsonSerializer.Serialize(model, Records.Plain));
        return model;
    }

    private static Model RecallModel()
    {
        string text = UserPrefs.Instance?.GetString(KeyLastState) ?? "";
        try
        {
            return JsonSerializer.Deserialize<Model>(text, Records.Plain) ?? new Model();
        }
        catch (JsonException fault)
        {
            Log.Error($"QuestIslandUI state load: {fault.Message} {text}");
            return new Model();
        }
    }

    /// <summary>What a scene needs to stand there again, also without its quest.</summary>
    public sealed class Model
    {
        public int levelCount = 4;
        public QuestType questType;

        /// <summary>The path leads over several screens, and the camera along it. A row on one life is seen at a glance.</summary>
        public bool IsLong => questType == QuestType.Levels;
    }

    private sealed class Shown
    {
        public int Progress;
        public CompleteLevelsQuest? Quest;
    }
}
