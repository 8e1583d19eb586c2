namespace Plumora.Board;

/// <summary>
/// A board for trying single pieces: nothing falls, nothing is refilled and nothing matches. It writes down what
/// happened, in order.
/// </summary>
internal sealed class PieceBoard : GameLogic, IGameEvents, IDisposable
{
    private readonly QuietRules m_rules = new();

    public PieceBoard(int width, int height, long seed = 1, bool isBuilt = true)
        : base(width, height + 1, seed)
    {
        Construct();

        // Pieces enter through the top row unless it is closed.
        for (int x = 0; x < width; x++)
        {
            Grid.SetTileType(x, height, GridTile.Type.Inactive);
        }

        if (isBuilt)
        {
            Initialize();
        }

        GameEvents.AddHandler(this);
    }

    public List<string> Events { get; } = [];

    public void Dispose()
    {
        GameEvents.RemoveHandler(this);
        Grid.Dispose();
    }

    public TileObject Put(int x, int y, TileObject.Type type) => CreateTileObject(x, y, y, type);

    public T Put<T>(T tileObject)
        where T : TileObject
    {
        Assert.True(Grid.AddTileObject(tileObject.X, tileObject.Y, tileObject));
        return tileObject;
    }

    public void Fill(TileObject.Type type)
    {
        for (int y = 0; y < Grid.Height - 1; y++)
        {
            for (int x = 0; x < Grid.Width; x++)
            {
                if (Grid.GetTileObjectCount(x, y) == 0)
                {
                    Put(x, y, type);
                }
            }
        }
    }

    /// <summary>One settle step; false once the board is quiet.</summary>
    public bool Step() => UpdateMatchCascade();

    public void Settle()
    {
        int steps = 0;
        while (Step())
        {
            Assert.True(++steps < 1000, "The board never came to rest.");
        }
    }

    /// <summary>The player moves the piece, and the board plays it out.</summary>
    public void Move(TileObject tileObject, int dx, int dy)
    {
        tileObject.ApplyMove(dx, dy, this);
        Settle();
    }

    public void SetGoals(params LevelObjective[] goals)
    {
        CrumbixLevelWinCondition condition = new(null!, 10, "pieces");
        foreach (var goal in goals)
        {
            condition.AddObjective(goal);
        }

        m_levelWinCondition = condition;
    }

    /// <summary>The cells, top row first, with a piece of this type that lost health or went.</summary>
    public string Damaged(IEnumerable<TileObject> tileObjects) => string.Join(
        ' ', tileObjects.Where(piece => piece.IsDisposed || piece.Damage > 0).Select(piece => $"{piece.X},{piece.Y}"));

    void IGameEvents.Created(TileObject tileObject) => Events.Add($"Created {tileObject.TileObjectType}");

    void IGameEvents.Disposed(TileObject tileObject) =>
        Events.Add($"Disposed {tileObject.TileObjectType} {tileObject.DisposeReason}");

    void IGameEvents.Damaged(TileObject tileObject, TileObject? damager, int damage) =>
        Events.Add($"Damaged {tileObject.TileObjectType} by {damager?.TileObjectType.ToString() ?? "none"}");

    void IGameEvents.TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType) =>
        Events.Add($"{changeType} {tileObject.TileObjectType}");

    void IGameEvents.HeroLaunched(TileObject tileObject, TileObject? launcherTileObject, int launchZ) =>
        Events.Add($"Launched {tileObject.TileObjectType} {tileObject.SpeedX},{tileObject.SpeedY}");

    void IGameEvents.HeroConsumed(TileObject tileObject) => Events.Add($"Consumed {tileObject.TileObjectType}");

    void IGameEvents.TileChanged(IGridTile tile, GridTile.Type prevType, TileObject? changer) =>
        Events.Add($"{prevType} {tile.X},{tile.Y} became {tile.TileType}");

    protected override IGridFeeder CreateGridFeeder(GameLogic gameLogic) => m_rules;

    protected override ITileObjectFactory CreateTileObjectFactory() => new TileObjectFactory(m_gridFeeder, m_random, null);

    protected override IMatchLogic CreateMatchLogic() => m_rules;

    protected override IMatchSuggester CreateMatchSuggester() => m_rules;

    protected override IGridShuffler CreateGridShuffler() => m_rules;

    protected override CascadeLogic CreateCascadeLogic() => new Weightless(m_gridFeeder, m_tileObjectFactory, m_random);

    private sealed class Weightless(IGridFeeder feeder, ITileObjectFactory factory, GameRandom random)
        : CascadeLogic(feeder, factory, random)
    {
        public override bool UpdateCascedesHorizontalLine(GameGrid grid, int y, bool checkPortal) => false;
    }
}
