/*
 * Builds the match-3 logic for one concrete level and supplies the level-specific parts that the
 * shared turn logic runs on: feeder, factory, matcher, suggester, shuffler and match handlers. The
 * constructor stores the settings and connects portals; Construct then fills the handler tables,
 * builds the level and joins the thread's event listeners. Dispose leaves that list again, so the
 * two calls belong together as a pair. Authored enemy moves are handed out one by one through an
 * index that lives as long as the object.
 */
namespace Plumora.Board;

/// <summary>The rules that know the level: they build it, take the player's moves and boosters, and decide the end.</summary>
public partial class CrumbixGameLogic : GameLogic, IGameEvents, IDisposable
{
    private readonly Level m_level;
    private readonly bool m_isPyrraAndVexelPreGameBooster;
    private readonly bool m_isThudraPreGameBooster;
    private readonly bool m_isPyrraVexelThudraPreGameBooster;
    private readonly TileObject.Type[]? m_giftHeroes;
    private readonly int m_giftExtraTurns;
    private readonly TileObject.Type[]? m_streakHeroes;
    private readonly bool m_isNewReshuffleOn;
    private readonly int m_maximumMatchesPerShuffle;
    private readonly int m_minimumMatchesPerShuffle;
    private readonly bool m_isSquareMatchEnabled;
    /// <summary>
    /// Index of the next authored enemy move. GetNextPredefinedEnemyMove advances it: with two
    /// moves authored, the calls return the first, the second, and then -1 with the index staying
    /// at 2.
    /// </summary>
    private int m_currentEnemyMove;
    private bool m_levelHasTutorial;

    public CrumbixGameLogic(
        Level level,
        int width,
        int height,
        long seed,
        bool isPyrraAndVexelPreGameBooster = false,
        bool isThudraPreGameBooster = false,
        bool isPyrraVexelThudraPreGameBooster = false,
        TileObject.Type[]? giftHeroes = null,
        int giftExtraTurns = 0,
        TileObject.Type[]? streakHeroes = null,
        bool isNewReshuffleOn = true,
        int numberOfTotalMatches = 1,
        int numberOfMinimumMatches = 1,
        bool isSquareMatchEnabled = true)
        : base(width, height, seed)
    {
        m_level = level;
        m_isPyrraAndVexelPreGameBooster = isPyrraAndVexelPreGameBooster;
        m_isThudraPreGameBooster = isThudraPreGameBooster;
        m_isPyrraVexelThudraPreGameBooster = isPyrraVexelThudraPreGameBooster;
        m_giftHeroes = giftHeroes;
        m_giftExtraTurns = giftExtraTurns;
        m_streakHeroes = streakHeroes;
        m_isNewReshuffleOn = isNewReshuffleOn;
        m_maximumMatchesPerShuffle = numberOfTotalMatches;
        m_minimumMatchesPerShuffle = numberOfMinimumMatches;
        m_isSquareMatchEnabled = isSquareMatchEnabled;
        // Needs both portal lists; if either is null the grid is left without connections.
        if (level.data is { startPortals: { } starts, endPortals: { } ends })
        {
            m_grid.ConnectPortals(starts, ends);
        }
    }

    public Level Level => m_level;

    /// <summary>Collect tokens of a live event; the weight is a fraction.</summary>
    public bool IsTokensOn { get; set; }
    public float CurrentTokenWeight { get; set; }

    /// <summary>Bingo tokens; the weight is a fraction.</summary>
    public bool IsBingoTokensOn { get; set; }
    public float CurrentBingoTokenWeight { get; set; }
    public int CurrentBingoTokensCreated { get; set; }
    public int CurrentBingoTokenMaximum { get; set; }

    /// <summary>Raid tokens; the weight is in percent.</summary>
    public bool IsRaidOn { get; set; }
    public float CurrentRaidTokenWeight { get; set; }

    /// <summary>
    /// A level without the array counts as having zero moves, so this is false from the start and
    /// the getter below never dereferences null.
    /// </summary>
    public bool IsPredefinedEnemyMoveAvailable => m_currentEnemyMove < (m_level.levelParams.predefinedEnemyMoves?.Length ?? 0);

    /// <summary>The level's next authored enemy move, or -1 when there is none left.</summary>
    public int GetNextPredefinedEnemyMove() =>
        IsPredefinedEnemyMoveAvailable ? m_level.levelParams.predefinedEnemyMoves![m_currentEnemyMove++] : -1;

    public bool HasMatchHandler(Match.Type type) => m_matchHandlers.ContainsKey(type);

    protected override IGridFeeder CreateGridFeeder(GameLogic gameLogic) => new GridFeeder(m_random, this, m_level);
    /// <summary>
    /// Passes on whatever m_gridFeeder holds at this moment, so the feeder has to be created before
    /// this factory.
    /// </summary>
    protected override ITileObjectFactory CreateTileObjectFactory() => new TileObjectFactory(m_gridFeeder, m_random, this);
    protected override IMatchLogic CreateMatchLogic() => new MatchLogic(m_isSquareMatchEnabled);
    protected override IMatchSuggester CreateMatchSuggester() => new MatchSuggester();

    /// <summary>
    /// The minimum goes in before the maximum here, while the constructor above takes them the
    /// other way round. Both are ints, so the compiler won't notice a swap.
    /// </summary>
    protected override IGridShuffler CreateGridShuffler() =>
        new GridShuffler(m_random, m_isNewReshuffleOn, m_minimumMatchesPerShuffle, m_maximumMatchesPerShuffle);

    /// <summary>
    /// The handlers and the mushroom group are in place before the level is built. This object
    /// starts to listen last, so events raised while InitializeLevel runs don't reach it through
    /// GameEvents. Constructing twice without Dispose in between fails, because AddHandler refuses
    /// a duplicate.
    /// </summary>
    public override void Construct()
    {
        base.Construct();
        ConstructMatchHandlers();
        m_tileObjectGroupLogics.Add(TileObject.Type.StaticMushroom, new MushroomGroupLogic());
        InitializeLevel(m_level);
        GameEvents.AddHandler(this);
    }

    public void Construct(bool hasTutorial)
    {
        m_levelHasTutorial = hasTutorial;
        Construct();
    }

    /// <summary>
    /// Has to run on the thread that ran Construct, because the listener list is kept per thread.
    /// Leaving the list first means that nothing raised while the grid is disposed comes back to
    /// this object.
    /// </summary>
    public virtual void Dispose()
    {
        GameEvents.RemoveHandler(this);
        m_grid.Dispose();
        GC.SuppressFinalize(this);
    }

    protected virtual void ConstructMatchHandlers()
    {
        var levelParams = m_level.levelParams;
        Match4Handler match4Handler = new();
        // Without an entry, RemoveMatch finds no handler for a Line4 match: its pieces go, and no
        // handler runs for it.
        if (!levelParams.disablePyrra)
        {
            m_matchHandlers[Match.Type.Line4] = match4Handler;
        }

        // A disabled five-piece reward falls back to the four-piece handler instead of to nothing.
        // This doesn't depend on disablePyrra: with disablePyrra and disableVexel both set, Line4
        // gets no entry here but L5 and T5 still use match4Handler.
        m_matchHandlers[Match.Type.L5] = levelParams.disableVexel ? match4Handler : new MatchL5Handler();
        m_matchHandlers[Match.Type.T5] = levelParams.disableVexel ? match4Handler : new MatchL5Handler();
        m_matchHandlers[Match.Type.Line5] = levelParams.disableThudra ? match4Handler : new Match5Handler();
        m_matchHandlers[Match.Type.Square4] = new MatchSquareHandler();
    }
}
