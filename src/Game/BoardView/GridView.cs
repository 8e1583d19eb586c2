using System.Numerics;
using System.Text;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// The board that the player sees. The rules compute a whole turn at once; this view records what happened and plays it
/// back over the next frames. It owns the views of pieces and cells and tells the rest of the level what is going on.
/// </summary>
public sealed partial class GridView : Component, IGameEvents
{
    /// <summary>How much one layer of pieces lifts the next.</summary>
    public const float m_blockHeight = 0.35f;

    /// <summary>What thrown things fall under: towards the board.</summary>
    public static readonly Vector3 Gravity = new(0, 0, -10);

    public List<string> StartPortals = [];
    public List<string> EndPortals = [];
    public string BossName = "";
    public List<string> BossPositions = [];
    public List<BombNestConfig> BombNestConfigs = [];

    public int m_width = 8;
    public int m_height = 8;
    public int m_gridFeederHeight;
    public float m_cellSize = 1;
    public float m_moprhingIntoHeroTime = 0.4f;
    public float m_flyToHudTime = 0.5f;
    public float m_matchableDisposeTime = 0.4f;
    public float m_cascadingInitialSpeed = 6.66f;
    public float m_cascadingAcceleration = 20;
    public float m_defaultTimePerTile = 1;
    public float m_preGameBoostersDropDelay = 7;
    public float m_defaultHeroTimePerTile = 0.075f;
    public List<TileObjectTypeFloatPair> m_heroesTimePerTile = [];
    public List<TileObjectTypeFloatPair> m_heroesAccelerationPerTile = [];
    public SceneObject? m_rescuePond;
    public float m_jumpMaxHeight = 1;
    public float m_jumpDuration = 0.15f;
    public float m_jumpDelay = 0.05f;
    public Ease m_easeUp = Ease.OutQuad;
    public Ease m_easeDown = Ease.OutQuad;
    public List<TileObjectTypeColorPair> m_highlightColors = [];
    public float m_highlightFlickeringTime = 0.8f;
    public float m_highlightMinAlpha;
    public float m_highlightMaxAlpha = 1;
    public GroundLayer? m_groundLayer;
    public float m_StreakBoosterDropDelay = 0.2f;
    public float m_StreakBoosterDropDelta = 1;
    public float m_StreakDelayBeforeBoosters = 1.5f;
    public float m_StreakTransitionIn = 0.5f;
    public float m_StreakTransitionOut = 0.5f;
    public float m_StreakHatchlingDuration = 1.5f;
    public Ease m_StreakHatchlingInTween = Ease.OutQuad;
    public Ease m_StreakHatchlingOutTween = Ease.OutQuad;
    public Template? StreakBoosterToSpawn;

    private readonly Dictionary<TileObject, TileObjectView> m_tileObjects = [];
    private readonly Dictionary<IGridTile, GridTileView> m_tiles = [];
    private readonly Dictionary<IGridTile, GridTileSubTypeView> m_tileSubTypes = [];
    private readonly List<GridObjectAction> m_actions = [];
    private List<GridViewEventInfo> m_gridObjectEvents = [];
    private LevelManager? m_gameLogicManager;
    private FSM? m_fsm = new();
    private bool m_fastForwardWinningSequence;
    private bool m_isInitialized;
    private bool m_isEventsReadyToPlay;
    private bool m_isShuffled;
    private bool m_isShowingStreakIntro;
    private bool m_doIdleRefresh;
    private bool m_isSeveralStepsInMatching;
    private int m_shockwavesCount;
    private float? m_firstDropDelay;
    private int m_tileObjectCounter;

    public int Width => m_width;
    public int Height => m_height;
    public int GridFeederHeight => m_gridFeederHeight;
    public float CellSize => m_cellSize;
    public float MorphingIntoHeroTime => m_moprhingIntoHeroTime;
    public float DefaultTimePerTime => m_defaultTimePerTile;
    public float StreakHathclingDuration => m_StreakHatchlingDuration;

    /// <summary>A booster is being dragged onto the board, or is landing.</summary>
    public bool DroppingPowerup { get; set; }

    /// <summary>Boosters of before the level that are still falling in.</summary>
    public int DroppingPreGameBoosters { get; set; }

    public bool HasCompletedStreakIntro { get; set; }
    public bool GlintSpawing { get; private set; }

    public string StateName => m_fsm?.CurrentStateName ?? "";
    public bool IsIdle => StateName == "Idle";
    public bool IsCheering => StateName == "Cheering";
    public bool IsInitialized => m_isInitialized;
    public int NumberOfEvents => m_gridObjectEvents.Count;
    public int NumberOfActions => m_actions.Count;
    public int GetMinTimestamp => m_gridObjectEvents.Count > 0 ? m_gridObjectEvents[0].m_timestamp : int.MaxValue;
    public int NumberOfHeroesOnGrid => Count(static piece => piece.IsHero);
    public int NumberOfEnemiesOnGrid => Count(static piece => piece.IsEnemy);
    public bool AreHeroesOnGrid => NumberOfHeroesOnGrid > 0;

    /// <summary>The player may act: nothing plays any more, but for pieces that still bounce.</summary>
    public bool IsReadyForGridInput =>
        (IsIdle || IsOnlyBouncingLeft) && DroppingPreGameBoosters == 0 && m_shockwavesCount <= 0
        && !m_isShowingStreakIntro && !DroppingPowerup && !GlintSpawing;

    public bool IsCascadingEventExist
    {
        get
        {
            foreach (var recorded in m_gridObjectEvents)
            {
                if (recorded.IsMoveEvent)
                    return true;
            }

            return false;
        }
    }

    private CrumbixGameLogic? Logic => LevelManager.Instance?.m_gameLogic;

    private bool IsOnlyBouncingLeft
    {
        get
        {
            if (m_gridObjectEvents.Count > 0 || m_fsm == null)
                return false;
            foreach (var action in m_actions)
            {
                if (action is BaseCascadingAction { IsReachedDestination: false } && !IsOver(action))
                    return false;
            }

            return true;
        }
    }

    public void SetPortals(List<string> startPortals, List<string> endPortals) => (StartPortals, EndPortals) = (startPortals, endPortals);

    public void SetBoss(string name, List<string> positions) => (BossName, BossPositions) = (name, positions);

    public void SetSize(int width, int height, int feederHeight) =>
        (m_width, m_height, m_gridFeederHeight) = (width, height, feederHeight);

    public void StartStreakIntro() => m_isShowingStreakIntro = true;

    public void CompleteStreakIntro() => m_isShowingStreakIntro = false;

    public void StartSpawnGlint() => GlintSpawing = true;

    public void CompleteSpawnGlint() => GlintSpawing = false;

    public Color HighlightColor(TileObject.Type type)
    {
        foreach (var pair in m_highlightColors)
        {
            if (pair.tileObjectType == type)
                return pair.color;
        }

        return Color.White;
    }

    public void ForEachTileObject(Action<TileObject, TileObjectView> action)
    {
        foreach (var (piece, view) in m_tileObjects)
            action(piece, view);
    }

    public void ForEachTile(Action<IGridTile, GridTileView> action)
    {
        foreach (var (tile, view) in m_tiles)
            action(tile, view);
    }

    /// <summary>Forgets the level before; nothing of it stays below the board object.</summary>
    public void Reset()
    {
        m_fsm = null;
        m_tileObjectCounter = 0;
        m_tileObjects.Clear();
        m_tiles.Clear();
        m_tileSubTypes.Clear();
        StartPortals.Clear();
        EndPortals.Clear();
        BossName = "";
        BossPositions.Clear();
        BombNestConfigs.Clear();
        m_gridObjectEvents.Clear();
        m_actions.Clear();
        m_bossAttack = null;
        m_isShuffled = false;
        m_isHoldingPiecesBack = false;
        m_arrivalEnds = 0;
        HasShownGoals = false;
        m_isEventsReadyToPlay = false;
        m_fastForwardWinningSequence = false;
        m_preGameBoostersDropDelay = m_firstDropDelay ?? m_preGameBoostersDropDelay;
        for (int i = Object.Children.Count - 1; i >= 0; i--)
            Object.Children[i].RemoveNow();
        m_groundLayer?.DestroyGround();
    }

    public void StartVizualization()
    {
        m_fsm = new FSM { trackStateHistory = true };
        m_fsm.Start(BuildFSM(), Object);
        m_groundLayer?.CreateGround();
    }

    /// <summary>What plays now, for whoever looks for a board that doesn't go on.</summary>
    public string GetActionsInfo()
    {
        var text = new StringBuilder($"GridState : {StateName} PopupManager.IsAnyOverlayOpen : {PopupManager.Instance?.IsAnyOverlayOpen ?? false}")
            .Append($" IsReadyForGridInput : {IsReadyForGridInput}\n");
        for (int i = 0; i < m_actions.Count; i++)
            Describe($"#{i}", m_actions[i]);
        Describe("of the boss", m_bossAttack);
        return text.ToString();

        void Describe(string place, GridObjectAction? action)
        {
            if (action is { IsCompleted: false } or { IsAnimationCompleted: false })
            {
                text.Append($"action {place} type {action}  isStarted {action.IsStarted}  isCompleted {action.IsCompleted}")
                    .Append($"  isAnimCompleted {action.IsAnimationCompleted}\n");
            }
        }
    }

    protected override void OnFirstRun()
    {
        m_gameLogicManager = Get<LevelManager>();
        if (m_gameLogicManager?.Grid is { } grid)
        {
            m_width = grid.Width;
            m_height = grid.Height;
        }

        Transform.LocalPosition = new Vector3((1 - m_width) * 0.5f, (1 - m_height) * 0.5f - HalfCellDown, 0);
        m_rescuePond?.SetActive(HasFishObjective());
    }

    protected override void Tick() => UpdatePlayback();

    private bool HasFishObjective()
    {
        foreach (var objective in m_gameLogicManager?.LevelWinCondition?.GetObjectives() ?? [])
        {
            if (objective.GetRequiredTileObjectType() == TileObject.Type.Fish)
                return true;
        }

        return false;
    }

    private int Count(Predicate<TileObject> test)
    {
        int count = 0;
        foreach (var piece in m_tileObjects.Keys)
            count += test(piece) ? 1 : 0;
        return count;
    }
}
