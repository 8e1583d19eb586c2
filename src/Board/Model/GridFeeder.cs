/*
 * Chooses the type of each piece that enters the board: first from rows laid out in the level
 * data, otherwise by a weighted draw. GetWeightedTileObjectType selects the spawner's weight
 * table, asks for a predefined piece, and failing that gathers candidates under grid limits, turn
 * quotas and level budgets. OnTurnStarted refills the quotas and advances the predefined rows.
 * Until OnGameLogicInitialized is called, predefined rows and quotas have no effect and the
 * weights offer only entries enabled on start.
 */
namespace Plumora.Board;

/// <summary>Draws new pieces by the level's weights, within their limits, or plays back the rows authored above the board.</summary>
public class GridFeeder : IGridFeeder
{
    private const int CountWithoutWeights = 6;
    private const int MostQuotaDraws = 10_000;
    private const int MostColourDraws = 100_000;

    private readonly GameRandom m_random;
    private readonly CrumbixGameLogic? m_gameLogic;
    private readonly Level m_level;
    private readonly TileObjectWeight[] m_baseWeights;
    private readonly SpawnerWeight[] m_spawnerWeights;
    /// <summary>
    /// One finished table per spawner, at the index it has in m_spawnerWeights. A type listed both
    /// in the base and in the spawner's own weights appears twice, and both weights count in the
    /// draw.
    /// </summary>
    private readonly TileObjectWeight[][] m_weightsBySpawner;
    private readonly List<TileObjectWeight> m_tileObjectWeightsInUse = [];
    /// <summary>
    /// Pieces still allowed this turn, by type. A type without an entry is unlimited; an entry at 0
    /// is spent.
    /// </summary>
    private readonly Dictionary<TileObject.Type, int> m_tileObjectQuotas = [];
    private readonly Dictionary<TileObject.Type, int> m_tileObjectsInGrid = [];
    /// <summary>
    /// Pieces still allowed in the whole level, by type. The constructor fills it, and after that
    /// it only counts down.
    /// </summary>
    private readonly Dictionary<TileObject.Type, int> m_tileObjectTotalLeftForLevel = [];
    private readonly int[] m_predefinedTileObjectOffsets;
    private readonly TileObject.Type[] m_predefinedTypes;
    /// <summary>
    /// The table chosen by the latest GetWeightedTileObjectType call. The helpers read this field
    /// rather than take the table as an argument.
    /// </summary>
    private TileObjectWeight[] m_tileObjectWeights;
    private int m_currentLine;
    private TileObject.Type m_randomMatchable1;
    private TileObject.Type m_randomMatchable2;
    private TileObject.Type m_randomMatchable3;
    private bool m_isGameLogicInitialized;
    private bool m_hasLoggedEmptyQuotas;

    public GridFeeder(GameRandom random, CrumbixGameLogic? gameLogic, Level level)
    {
        m_random = random;
        m_gameLogic = gameLogic;
        m_level = level;
        m_baseWeights = gameLogic?.Level.levelParams.tileObjectWeights ?? [];
        m_spawnerWeights = gameLogic?.Level.levelParams.spawnerWeights ?? [];
        m_weightsBySpawner = Array.ConvertAll(m_spawnerWeights, spawner =>
            spawner.overrideBase ? spawner.tileObjectWeights : [.. m_baseWeights, .. spawner.tileObjectWeights]);
        m_tileObjectWeights = m_baseWeights;
        m_predefinedTileObjectOffsets = new int[level.data.width];
        m_predefinedTypes = level.data.gridFeederHeight > 0
            ? Array.ConvertAll(level.data.tileObjectTypes, LevelText.ParseTileObjectType)
            : [];

        // The base goes first because AddBudgets keeps the first limit it meets: with 5 in the
        // base and 8 in a spawner, the type's budget is 5, shared by all spawners.
        AddBudgets(m_baseWeights);
        foreach (SpawnerWeight spawner in m_spawnerWeights)
        {
            AddBudgets(spawner.tileObjectWeights);
        }
    }

    public int WeightedTileObjectsCount =>
        m_tileObjectWeights.Length > 0 ? m_tileObjectWeights.Length : CountWithoutWeights;

    public TileObject.Type GetRandomMatchableTileObjectType() => TileObject.Type.Matchable1 + m_random.NextInt(8);

    /// <summary>
    /// The three group types give the colours fixed by InitRandomGroups, which must have run
    /// before. Other types get a draw that charges neither quota nor level budget.
    /// </summary>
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
        m_tileObjectWeights = (uint)spawnerIndex < (uint)m_weightsBySpawner.Length
            ? m_weightsBySpawner[spawnerIndex]
            : m_baseWeights;

        TileObject.Type type = GetPredefinedTileObjectType(x);
        if (type == TileObject.Type.Empty)
        {
            if (m_tileObjectWeights.Length == 0)
            {
                type = GetRandomMatchableTileObjectType();
            }
            else if (!useQuotas)
            {
                // Returns before the charge below, so this draw respects a spent level budget but
                // doesn't reduce one.
                return GetWeightedTileObjectTypeQuotaFree(isCascade);
            }
            else
            {
                type = GetWeightedTileObjectTypeWithQuotas(isCascade);
            }
        }

        // Predefined pieces are charged too, although a spent budget doesn't stop them.
        UpdateMaxPerLevelValue(type);
        return type;
    }

    public void UpdateMaxPerLevelValue(TileObject.Type type)
    {
        if (m_tileObjectTotalLeftForLevel.TryGetValue(type, out int left) && left > 0)
        {
            m_tileObjectTotalLeftForLevel[type] = left - 1;
        }
    }

    /// <summary>
    /// The order matters: each draw excludes the colours already stored, so the three differ.
    /// </summary>
    public void InitRandomGroups()
    {
        m_randomMatchable1 = DrawColour(TileObject.Type.Empty, TileObject.Type.Empty);
        m_randomMatchable2 = DrawColour(m_randomMatchable1, TileObject.Type.Empty);
        m_randomMatchable3 = DrawColour(m_randomMatchable1, m_randomMatchable2);
    }

    public void OnTurnStarted()
    {
        // The line advances by the deepest column, and by at least one row. Offsets 0, 3 and 1
        // advance it by 3, so all columns start level again.
        int rowsUsed = 1;
        foreach (int offset in m_predefinedTileObjectOffsets)
        {
            rowsUsed = Math.Max(rowsUsed, offset);
        }

        m_currentLine += rowsUsed;
        Array.Clear(m_predefinedTileObjectOffsets);

        // The quotas come from the table of the latest draw. A maxPerTurn of 0 or less sets no
        // quota.
        m_tileObjectQuotas.Clear();
        foreach (TileObjectWeight weight in m_tileObjectWeights)
        {
            if (weight.maxPerTurn > 0)
            {
                m_tileObjectQuotas[weight.tileObjectType] = weight.maxPerTurn;
            }
        }
    }

    public void OnGameLogicInitialized()
    {
        m_isGameLogicInitialized = true;
        m_currentLine = 0;
    }

    private void AddBudgets(TileObjectWeight[] weights)
    {
        foreach (TileObjectWeight weight in weights)
        {
            if (weight.maxPerLevel > 0)
            {
                m_tileObjectTotalLeftForLevel.TryAdd(weight.tileObjectType, weight.maxPerLevel);
            }
        }
    }

    private TileObject.Type GetPredefinedTileObjectType(int x)
    {
        LevelData data = m_level.data;
        // Empty makes the caller draw by weight. DrawColour relies on this by passing -1, which
        // the cast to uint turns into a number beyond the last column.
        if (data.gridFeederHeight <= 0 || !m_isGameLogicInitialized
            || (uint)x >= (uint)m_predefinedTileObjectOffsets.Length)
        {
            return TileObject.Type.Empty;
        }

        int row = data.height - data.gridFeederHeight - 1 + m_currentLine + m_predefinedTileObjectOffsets[x];
        // Advances even if the cell proves empty, so a gap uses up its row.
        m_predefinedTileObjectOffsets[x]++;
        int index = x + (data.width * row);
        // Null and empty cells count as no piece. A cell's first number is an index into the types
        // parsed by the constructor.
        if (row >= data.height || index >= data.tileObjects.Length || data.tileObjects[index] is not [int name, ..])
        {
            return TileObject.Type.Empty;
        }

        TileObject.Type type = m_predefinedTypes[name];
        return type == TileObject.Type.MatchableRandom ? GetRandomMatchableTileObjectType() : type;
    }

    private TileObject.Type GetWeightedTileObjectTypeWithQuotas(bool isCascade)
    {
        if (!AreAllQuotasUsedUp())
        {
            // Without grid limits the candidates still include types with a spent quota, so such a
            // draw is refused and repeated. The draw limit keeps the loop from running forever.
            for (int draw = 0; draw < MostQuotaDraws && FindCandidates(isCascade); draw++)
            {
                TileObject.Type type = DrawByWeight();
                if (IsAllowedByQuota(type))
                {
                    return type;
                }
            }
        }

        return DrawIgnoringQuotas(isCascade);
    }

    /// <summary>
    /// Not a mere test: a yes uses up one unit of the type's quota. Before the game logic is ready,
    /// enabledOnStart decides and nothing is charged.
    /// </summary>
    private bool IsAllowedByQuota(TileObject.Type type)
    {
        if (!m_isGameLogicInitialized)
        {
            return IsFirstEntryEnabledOnStart(type);
        }

        if (!m_tileObjectQuotas.TryGetValue(type, out int quota))
        {
            return true;
        }

        if (quota <= 0)
        {
            return false;
        }

        m_tileObjectQuotas[type] = quota - 1;
        return true;
    }

    private bool IsFirstEntryEnabledOnStart(TileObject.Type type)
    {
        foreach (TileObjectWeight weight in m_tileObjectWeights)
        {
            if (weight.tileObjectType == type)
            {
                return weight.enabledOnStart;
            }
        }

        return false;
    }

    private bool AreAllQuotasUsedUp()
    {
        // An entry without a turn limit makes the counts differ: 4 quotas for 5 entries leave a
        // type that can still come.
        if (m_tileObjectQuotas.Count != m_tileObjectWeights.Length)
        {
            return false;
        }

        foreach (int quota in m_tileObjectQuotas.Values)
        {
            if (quota > 0)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Quota free means that no quota is charged. If the table has grid limits, types with a spent
    /// quota are still left out.
    /// </summary>
    private TileObject.Type GetWeightedTileObjectTypeQuotaFree(bool isCascade) =>
        FindCandidates(isCascade) ? DrawByWeight() : DrawIgnoringQuotas(isCascade);

    /// <summary>False when the quotas leave none.</summary>
    private bool FindCandidates(bool isCascade)
    {
        CalculateGridMinMaxSituation(isCascade, false);
        // With no quotas set, a sum of 0 still counts as success, because ignoring quotas would
        // find the same candidates.
        return SumWeights() > 0 || m_tileObjectQuotas.Count == 0;
    }

    // A long cascade can ask for more pieces than the quotas of its turn hold; the board must be filled all the same.
    private TileObject.Type DrawIgnoringQuotas(bool isCascade)
    {
        if (!m_hasLoggedEmptyQuotas)
        {
            m_hasLoggedEmptyQuotas = true;
            Log.Warning("GridFeeder :: All per turn quotas are empty!");
        }

        CalculateGridMinMaxSituation(isCascade, true);
        return DrawByWeight();
    }

    private TileObject.Type DrawByWeight()
    {
        // Weights 5, 3 and 2 give a draw from 0 to 9; a 6 isn't below 5 but is below 8, so the
        // second entry wins. SumWeights must skip the same entries as this loop, or a draw could
        // pass the total and reach the exception.
        int draw = m_random.NextInt(SumWeights());
        int total = 0;
        foreach (TileObjectWeight weight in m_tileObjectWeightsInUse)
        {
            if (!IsDrawable(weight))
            {
                continue;
            }

            total += weight.weight;
            if (draw < total)
            {
                return weight.tileObjectType;
            }
        }

        throw new InvalidOperationException("The weights of the new pieces don't add up.");
    }

    private int SumWeights()
    {
        int sum = 0;
        foreach (TileObjectWeight weight in m_tileObjectWeightsInUse)
        {
            sum += IsDrawable(weight) ? weight.weight : 0;
        }

        return sum;
    }

    private bool IsDrawable(TileObjectWeight weight) => m_isGameLogicInitialized || weight.enabledOnStart;

    private void CalculateGridMinMaxSituation(bool isCascade, bool ignoreQuotas)
    {
        m_tileObjectWeightsInUse.Clear();
        bool usesMinMax = Array.Exists(m_tileObjectWeights, static weight => weight.IsMinMaxInUse);
        if (usesMinMax)
        {
            CountTileObjects();
        }

        // In a cascade, types below their minimum crowd out the rest: with a minimum of 2 and 1 on
        // the grid, only such types are candidates.
        if (usesMinMax && isCascade)
        {
            foreach (TileObjectWeight weight in m_tileObjectWeights)
            {
                if (weight.IsMinMaxInUse && weight.GetValidMin() > 0 && CanCome(weight, ignoreQuotas)
                    && GetCountInGrid(weight.tileObjectType) < weight.GetValidMin())
                {
                    m_tileObjectWeightsInUse.Add(weight);
                }
            }
        }

        if (m_tileObjectWeightsInUse.Count > 0)
        {
            return;
        }

        foreach (TileObjectWeight weight in m_tileObjectWeights)
        {
            // Without grid limits the quotas aren't tested here but in IsAllowedByQuota. A
            // maxTotal of -1 means no upper limit.
            if (CanCome(weight, ignoreQuotas || !usesMinMax)
                && (!usesMinMax || weight.maxTotal == -1 || GetCountInGrid(weight.tileObjectType) < weight.maxTotal))
            {
                m_tileObjectWeightsInUse.Add(weight);
            }
        }
    }

    /// <summary>
    /// A spent level budget bars the type even when quotas are ignored.
    /// </summary>
    private bool CanCome(TileObjectWeight weight, bool ignoreQuotas) =>
        !(m_tileObjectTotalLeftForLevel.TryGetValue(weight.tileObjectType, out int left) && left < 1)
        && (ignoreQuotas || !m_isGameLogicInitialized
            || !m_tileObjectQuotas.TryGetValue(weight.tileObjectType, out int quota) || quota > 0);

    private void CountTileObjects()
    {
        m_tileObjectsInGrid.Clear();
        // Without game logic the counts stay empty, so each type counts as 0 on the grid.
        if (m_gameLogic is null)
        {
            return;
        }

        foreach (TileObject tileObject in m_gameLogic.Grid.LiveTileObjects)
        {
            m_tileObjectsInGrid[tileObject.TileObjectType] =
                m_tileObjectsInGrid.GetValueOrDefault(tileObject.TileObjectType) + 1;
        }
    }

    // On the board a fish in a basket is a fish too.
    private int GetCountInGrid(TileObject.Type type) =>
        m_tileObjectsInGrid.GetValueOrDefault(TileObject.IsDuck(type) ? TileObject.Type.Fish : type);

    private TileObject.Type DrawColour(TileObject.Type taken1, TileObject.Type taken2)
    {
        for (int draw = 0; draw < MostColourDraws; draw++)
        {
            // Column -1 skips the predefined rows and spawner -1 selects the base weights.
            // Unsuitable types are drawn again, up to MostColourDraws times.
            TileObject.Type type = GetWeightedTileObjectType(false, -1, false, -1);
            if (TileObject.IsMatchableType(type) && type != taken1 && type != taken2)
            {
                return type;
            }
        }

        throw new LevelException("Level :: too few matchable types in the weights for three random colours");
    }
}
