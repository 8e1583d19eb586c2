namespace Plumora.Board;

/// <summary>
/// Drawing by weight among the pieces that may come now. Three limits hold: so many of a kind in the level (budget), so
/// many in a turn (quota), and a least and greatest number on the board.
/// </summary>
public partial class GridFeeder
{
    private const int MostQuotaDraws = 10_000;

    private readonly List<TileObjectWeight> m_tileObjectWeightsInUse = [];
    private readonly Dictionary<TileObject.Type, int> m_tileObjectQuotas = [];
    private readonly Dictionary<TileObject.Type, int> m_tileObjectTotalLeftForLevel = [];
    private bool m_hasLoggedEmptyQuotas;

    public void UpdateMaxPerLevelValue(TileObject.Type type)
    {
        if (m_tileObjectTotalLeftForLevel.TryGetValue(type, out int left) && left > 0)
        {
            m_tileObjectTotalLeftForLevel[type] = left - 1;
        }
    }

    private void AddBudgets(TileObjectWeight[] weights)
    {
        foreach (var weight in weights)
        {
            if (weight.maxPerLevel > 0)
            {
                m_tileObjectTotalLeftForLevel.TryAdd(weight.tileObjectType, weight.maxPerLevel);
            }
        }
    }

    private void RenewQuotas()
    {
        m_tileObjectQuotas.Clear();
        foreach (var weight in m_tileObjectWeights)
        {
            if (weight.maxPerTurn > 0)
            {
                m_tileObjectQuotas[weight.tileObjectType] = weight.maxPerTurn;
            }
        }
    }

    private TileObject.Type GetWeightedTileObjectTypeWithQuotas(bool isCascade)
    {
        if (!AreAllQuotasUsedUp())
        {
            for (int draw = 0; draw < MostQuotaDraws && FindCandidates(isCascade); draw++)
            {
                var type = DrawByWeight();
                if (TakeFromQuota(type))
                {
                    return type;
                }
            }
        }

        return DrawIgnoringQuotas(isCascade);
    }

    private TileObject.Type GetWeightedTileObjectTypeQuotaFree(bool isCascade) =>
        FindCandidates(isCascade) ? DrawByWeight() : DrawIgnoringQuotas(isCascade);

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

    private bool AreAllQuotasUsedUp() =>
        m_tileObjectQuotas.Count == m_tileObjectWeights.Length && m_tileObjectQuotas.Values.All(static quota => quota <= 0);

    /// <summary>False when pieces of that type may not come yet, or not any more in this turn.</summary>
    private bool TakeFromQuota(TileObject.Type type)
    {
        if (!m_isGameLogicInitialized)
        {
            return Array.Find(m_tileObjectWeights, weight => weight.tileObjectType == type) is { enabledOnStart: true };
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

    /// <summary>False when the quotas leave none.</summary>
    private bool FindCandidates(bool isCascade)
    {
        CalculateGridMinMaxSituation(isCascade, false);
        return SumWeights() > 0 || m_tileObjectQuotas.Count == 0;
    }

    private void CalculateGridMinMaxSituation(bool isCascade, bool ignoreQuotas)
    {
        m_tileObjectWeightsInUse.Clear();
        bool usesMinMax = Array.Exists(m_tileObjectWeights, static weight => weight.IsMinMaxInUse);
        if (usesMinMax && isCascade)
        {
            foreach (var weight in m_tileObjectWeights)
            {
                if (weight.GetValidMin() > 0 && IsItsTime(weight) && CanCome(weight, ignoreQuotas) && GetCountInGrid(weight) < weight.GetValidMin())
                {
                    m_tileObjectWeightsInUse.Add(weight);
                }
            }
        }

        // As long as the board is short of a kind, nothing else comes.
        if (m_tileObjectWeightsInUse.Count > 0)
        {
            return;
        }

        foreach (var weight in m_tileObjectWeights)
        {
            if (usesMinMax
                ? CanCome(weight, ignoreQuotas) && (weight.maxTotal == -1 || GetCountInGrid(weight) < weight.maxTotal)
                : HasBudgetLeft(weight))
            {
                m_tileObjectWeightsInUse.Add(weight);
            }
        }
    }

    private bool CanCome(TileObjectWeight weight, bool ignoreQuotas) =>
        HasBudgetLeft(weight)
        && (ignoreQuotas || !m_isGameLogicInitialized
            || !m_tileObjectQuotas.TryGetValue(weight.tileObjectType, out int quota) || quota > 0);

    private bool HasBudgetLeft(TileObjectWeight weight) =>
        !m_tileObjectTotalLeftForLevel.TryGetValue(weight.tileObjectType, out int left) || left > 0;

    // On the board a fish in a basket is a fish too.
    private int GetCountInGrid(TileObjectWeight weight)
    {
        var type = TileObject.IsDuck(weight.tileObjectType) ? TileObject.Type.Fish : weight.tileObjectType;
        int count = 0;
        foreach (var tileObject in m_gameLogic is null ? [] : m_gameLogic.Grid.LiveTileObjects)
        {
            count += tileObject.TileObjectType == type ? 1 : 0;
        }

        return count;
    }

    private TileObject.Type DrawByWeight()
    {
        long sum = SumWeights();
        if (sum is < 1 or > int.MaxValue)
        {
            throw new InvalidOperationException(
                $"The weights of the pieces that may come ({string.Join(", ", m_tileObjectWeightsInUse.Select(static weight => weight.tileObjectType))}) "
                + $"add up to {sum}. The level needs a sum between 1 and {int.MaxValue}.");
        }

        int draw = m_random.NextInt((int)sum);
        long total = 0;
        foreach (var weight in m_tileObjectWeightsInUse)
        {
            total += GetDrawnWeight(weight);
            if (draw < total)
            {
                return weight.tileObjectType;
            }
        }

        throw new InvalidOperationException("The weights of the new pieces don't add up.");
    }

    private long SumWeights()
    {
        long sum = 0;
        foreach (var weight in m_tileObjectWeightsInUse)
        {
            sum += GetDrawnWeight(weight);
        }

        return sum;
    }

    private int GetDrawnWeight(TileObjectWeight weight) => IsItsTime(weight) ? weight.weight : 0;

    /// <summary>Some kinds stay away from the first board, also when it is short of them.</summary>
    private bool IsItsTime(TileObjectWeight weight) => m_isGameLogicInitialized || weight.enabledOnStart;
}
