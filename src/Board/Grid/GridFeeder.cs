/*
 * Picks the types of new pieces. A request first selects the weight list of its spawner, then asks
 * for the next authored piece at its x, and only where there is none draws by weight, with or
 * without the quotas of the turn. The selected list stays in m_tileObjectWeights, where the
 * drawing and quota methods read it. Authored rows are read and quotas charged only after
 * OnGameLogicInitialized; OnTurnStarted then renews the quotas.
 */
namespace Plumora.Board;

/// <summary>Chooses new pieces: those authored above the board, else by the level's weights and within their limits.</summary>
public partial class GridFeeder : IGridFeeder
{
    private const int CountWithoutWeights = 6;
    private const int MostColourDraws = 100_000;

    private readonly GameRandom m_random;
    private readonly CrumbixGameLogic? m_gameLogic;
    private readonly FeederRows m_rows;
    private readonly TileObjectWeight[] m_baseWeights;
    private readonly TileObjectWeight[][] m_weightsBySpawner;
    private TileObjectWeight[] m_tileObjectWeights;
    private TileObject.Type m_randomMatchable1;
    private TileObject.Type m_randomMatchable2;
    private TileObject.Type m_randomMatchable3;
    private bool m_isGameLogicInitialized;

    public GridFeeder(GameRandom random, CrumbixGameLogic? gameLogic, Level level)
    {
        m_random = random;
        m_gameLogic = gameLogic;
        m_rows = new FeederRows(level.data);
        m_baseWeights = gameLogic?.Level.levelParams.tileObjectWeights ?? [];
        m_tileObjectWeights = m_baseWeights;
        var spawnerWeights = gameLogic?.Level.levelParams.spawnerWeights ?? [];
        // Without an override, a kind in both lists keeps both entries, so weights of 10 and 5
        // draw like 15.
        m_weightsBySpawner = Array.ConvertAll(spawnerWeights, spawner =>
            spawner.overrideBase ? spawner.tileObjectWeights : [.. m_baseWeights, .. spawner.tileObjectWeights]);

        // The base goes first: a kind keeps the first budget it gets, so a spawner can't change a
        // limit set by the base.
        AddBudgets(m_baseWeights);
        Array.ForEach(spawnerWeights, spawner => AddBudgets(spawner.tileObjectWeights));
    }

    public int WeightedTileObjectsCount =>
        m_tileObjectWeights.Length > 0 ? m_tileObjectWeights.Length : CountWithoutWeights;

    /// <summary>
    /// Relies on eight matchable types in a row in the enum: a draw of 0 gives Matchable1, 7 the
    /// last of them.
    /// </summary>
    public TileObject.Type GetRandomMatchableTileObjectType() => TileObject.Type.Matchable1 + m_random.NextInt(8);

    public TileObject.Type GetRandomMatchableTileObjectType(TileObject.Type type) => type switch
    {
        TileObject.Type.MatchableRandom1 => m_randomMatchable1,
        TileObject.Type.MatchableRandom2 => m_randomMatchable2,
        TileObject.Type.MatchableRandom3 => m_randomMatchable3,
        _ => GetWeightedTileObjectTypeQuotaFree(false),
    };

    public TileObject.Type GetRandomStaticTileObjectType() => TileObject.Type.Static1 + m_random.NextInt(9);

    public TileObject.Type GetRandomHeroTileObjectType() => TileObject.Type.Hero1 + m_random.NextInt(4);

    public TileObject.Type GetRandomEnemyTileObjectType() => TileObject.Type.Enemy1 + m_random.NextInt(3);

    public TileObject.Type GetWeightedTileObjectType(bool useQuotas, int x, bool isCascade, int spawnerIndex)
    {
        // The cast turns -1 into a huge number, so a negative index gets the base weights just
        // like one past the end.
        m_tileObjectWeights = (uint)spawnerIndex < (uint)m_weightsBySpawner.Length
            ? m_weightsBySpawner[spawnerIndex]
            : m_baseWeights;

        var type = m_isGameLogicInitialized ? m_rows.TakeNext(x) : TileObject.Type.Empty;
        if (type == TileObject.Type.MatchableRandom || (type == TileObject.Type.Empty && m_tileObjectWeights.Length == 0))
        {
            type = GetRandomMatchableTileObjectType();
        }
        else if (type == TileObject.Type.Empty)
        {
            if (!useQuotas)
            {
                // Leaves before the budget is charged below; it goes down only when
                // UpdateMaxPerLevelValue is called for the piece separately.
                return GetWeightedTileObjectTypeQuotaFree(isCascade);
            }

            type = GetWeightedTileObjectTypeWithQuotas(isCascade);
        }

        UpdateMaxPerLevelValue(type);
        return type;
    }

    public void InitRandomGroups()
    {
        // Each draw shuts out the colours found before it, so the order matters.
        m_randomMatchable1 = DrawColour(TileObject.Type.Empty, TileObject.Type.Empty);
        m_randomMatchable2 = DrawColour(m_randomMatchable1, TileObject.Type.Empty);
        m_randomMatchable3 = DrawColour(m_randomMatchable1, m_randomMatchable2);
    }

    public void OnTurnStarted()
    {
        m_rows.OnTurnStarted();
        RenewQuotas();
    }

    public void OnGameLogicInitialized()
    {
        m_isGameLogicInitialized = true;
        m_rows.OnGameLogicInitialized();
    }

    private TileObject.Type DrawColour(TileObject.Type taken1, TileObject.Type taken2)
    {
        // Draws again until a free colour comes. With only two colours in the weights, the third
        // search uses up its draws and throws.
        for (int draw = 0; draw < MostColourDraws; draw++)
        {
            var type = GetWeightedTileObjectType(false, -1, false, -1);
            if (TileObject.IsMatchableType(type) && type != taken1 && type != taken2)
            {
                return type;
            }
        }

        throw new LevelException("Level :: too few matchable types in the weights for three random colours");
    }
}
