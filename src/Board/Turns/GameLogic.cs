namespace Plumora.Board;

/// <summary>
/// The rules of one board. <see cref="Update"/> does one small step; repeated calls carry a turn from its start
/// to the next idle moment, or to the end of the level. Every change is told through <see cref="GameEvents"/>.
/// </summary>
public abstract partial class GameLogic : IGameLogic
{
    /// <summary>The steps of a turn. A later call of <see cref="Update"/> moves on when the board has settled.</summary>
    public enum State
    {
        TurnStart = 0,
        ForceUpdate = 1,
        ObjectUpdate = 2,
        ObjectGroupUpdate = 3,
        Idle = 4,
        ShuffleGrid = 5,
        GameFailed = 6,
        GameCompleted = 7,
        EndOfTurnUpdate = 8,
        BossObjectUpdate = 9,
        BossObjectUpdateTurnEnd = 10,
    }

    protected readonly GameRandom m_random;
    protected readonly List<Match> m_matches = [];
    protected readonly Dictionary<Match.Type, IMatchHandler> m_matchHandlers = [];
    protected readonly SortedList<TileObject.Type, TileObjectGroupLogic> m_tileObjectGroupLogics = [];
    protected GameGrid m_grid;
    protected IGridFeeder m_gridFeeder = null!;
    protected ITileObjectFactory m_tileObjectFactory = null!;
    protected CascadeLogic m_cascadeLogic = null!;
    protected IMatchLogic m_matchLogic = null!;
    protected IMatchSuggester m_matchSuggester = null!;
    protected IGridShuffler m_gridShuffler = null!;
    protected ILevelWinCondition? m_levelWinCondition;
    protected Match? m_suggestion;

    protected GameLogic(int width, int height, long seed)
    {
        m_random = new GameRandom(seed);
        m_grid = new GameGrid(width, height, this);
    }

    public virtual GameGrid Grid => m_grid;
    public virtual GameRandom Random => m_random;
    public virtual int TurnCounter => m_turnCounter;
    public virtual bool IsInitialized => m_isInitialized;
    public virtual bool TemporaryObjectUpdateCounterIncrement { get; set; }

    /// <summary>The time of an event raised now.</summary>
    public int ObjectUpdateCounter => m_objectUpdateCounter + (TemporaryObjectUpdateCounterIncrement ? 1 : 0);

    public int ObjectUpdateTimeOffset => m_objectUpdateTimeOffset;
    public State CurrentState => m_state;
    public bool IsIdle => m_state == State.Idle;
    public bool IsGameFailed => m_state == State.GameFailed;
    public bool IsGameCompleted => m_state == State.GameCompleted;
    public bool IsReady => IsIdle || IsGameFailed || IsGameCompleted;
    public bool WasTurnConsumed => m_wasTurnConsumed;
    public Match? Suggestion => m_suggestion;
    public ILevelWinCondition? LevelWinCondition => m_levelWinCondition;
    public IMatchLogic MatchLogic => m_matchLogic;
    public IGridShuffler GridShuffler => m_gridShuffler;

    /// <summary>Whether a reshuffle keeps all but one move off the board.</summary>
    public virtual bool TryPlaceOnlyOnceMatchOpportunity => true;

    /// <summary>Makes the parts of the rules. A subclass goes on to build its level.</summary>
    public virtual void Construct()
    {
        m_gridFeeder = CreateGridFeeder(this);
        m_tileObjectFactory = CreateTileObjectFactory();
        m_cascadeLogic = CreateCascadeLogic();
        m_matchHandlers.Clear();
        m_tileObjectGroupLogics.Clear();
        m_matchLogic = CreateMatchLogic();
        m_matchSuggester = CreateMatchSuggester();
        m_gridShuffler = CreateGridShuffler();
    }

    protected abstract IGridFeeder CreateGridFeeder(GameLogic gameLogic);
    protected abstract ITileObjectFactory CreateTileObjectFactory();
    protected abstract IMatchLogic CreateMatchLogic();
    protected abstract IMatchSuggester CreateMatchSuggester();
    protected abstract IGridShuffler CreateGridShuffler();
    protected virtual CascadeLogic CreateCascadeLogic() => new(m_gridFeeder, m_tileObjectFactory, m_random);

    public virtual TileObject CreateTileObject(int x, int y, int objectY, int z, TileObject.Type type, InitializeParamsBase? initParams) =>
        m_cascadeLogic.CreateTileObject(m_grid, x, y, objectY, z, type, initParams);

    public virtual TileObject CreateTileObject(int x, int y, int objectY, int z, TileObject.Type type) =>
        m_cascadeLogic.CreateTileObject(m_grid, x, y, objectY, z, type, null);

    public virtual TileObject CreateTileObject(int x, int y, int objectY, TileObject.Type type) =>
        m_cascadeLogic.CreateTileObject(m_grid, x, y, objectY, type);

    protected void FindSuggestion() =>
        m_suggestion = m_matchSuggester.FindMatchSuggestion(this, m_matchLogic, false);

    public void IncrementObjectUpdateCounter()
    {
        m_objectUpdateCounter++;
        TemporaryObjectUpdateCounterIncrement = false;
    }

    public void DecrementObjectUpdateCounter()
    {
        m_objectUpdateCounter--;
        TemporaryObjectUpdateCounterIncrement = false;
    }
}
