namespace Plumora.Board;

/// <summary>So many pieces of a kind or of a group must go.</summary>
public sealed class LevelObjectiveDisposeTileObjects(
    TileObject.Type requiredType,
    LevelObjective.ObjectiveGroupType requiredGroupType,
    int requiredCount,
    bool isInGoo,
    bool isDynamic,
    bool isColoredLava,
    bool isIce) : ILevelObjective
{
    private int m_requiredCount = requiredCount;
    private int m_disposedCount;

    public bool IsCompleted { get; set; }
    public bool IsGooRequired => isInGoo;
    public bool IsColoredLava => isColoredLava;
    public bool IsIce => isIce;

    public void LevelStarted(IGameLogic gameLogic, string levelName)
    {
        if (m_requiredCount < 0)
        {
            m_requiredCount = CountTargets(gameLogic.Grid);
        }

        if (m_requiredCount <= 0)
        {
            IsCompleted = true;
            Log.Error($"Level : {levelName} invalid setup for objective: {requiredType} requiredCount={m_requiredCount}");
        }
    }

    public void ObjectCreated(TileObject tileObject)
    {
        if (isDynamic && IsTargetTileObject(tileObject))
        {
            m_requiredCount++;
        }
    }

    public void ObjectDisposed(TileObject tileObject)
    {
        bool counts = requiredGroupType switch
        {
            LevelObjective.ObjectiveGroupType.Ice => tileObject.WasInIce,
            LevelObjective.ObjectiveGroupType.Heroes => false,
            LevelObjective.ObjectiveGroupType.Empty =>
                IsTargetTileObject(tileObject) && !TileObject.IsHeroType(tileObject.TileObjectType),
            _ => IsTargetTileObject(tileObject),
        };

        if (counts)
        {
            Count(tileObject);
        }
    }

    public void HeroConsumed(TileObject tileObject)
    {
        if (tileObject is HeroTileObject { IsOriginal: true }
            && (requiredGroupType == LevelObjective.ObjectiveGroupType.Heroes || IsTargetTileObject(tileObject)))
        {
            Count(tileObject);
        }
    }

    public void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
        if (changeType != TileObject.ChangeType.IceDamaged
            || (requiredGroupType != LevelObjective.ObjectiveGroupType.Ice && !IsRequiredColourInIce(tileObject)))
        {
            return;
        }

        if (++m_disposedCount == m_requiredCount)
        {
            IsCompleted = true;
            Log.Info($"Dispoce matchable in ice Objective Completed! count={m_requiredCount} disposed={m_disposedCount}");
        }
    }

    public int GetRequiredCount() => m_requiredCount;

    public int GetCollectedCount() => m_disposedCount;

    public TileObject.Type GetRequiredTileObjectType() => requiredType;

    public LevelObjective.ObjectiveGroupType GetRequiredTileObjectGroupType() => requiredGroupType;

    public bool IsTileObjectObjective(TileObject tileObject) =>
        requiredType != TileObject.Type.Empty && requiredType == tileObject.TileObjectType
            ? !isInGoo || tileObject.IsInGoo
            : IsTileObjectObjectiveForGroupType(tileObject);

    public bool IsTileObjectObjectiveForGroupType(TileObject tileObject) =>
        requiredGroupType == LevelObjective.ObjectiveGroupType.Heroes ? tileObject.IsHero : IsInGroup(tileObject);

    private int CountTargets(GameGrid grid)
    {
        // A group has to be dynamic to take its number from the board.
        if (!isDynamic && requiredGroupType != LevelObjective.ObjectiveGroupType.Empty)
        {
            return 0;
        }

        int count = 0;
        foreach (var tileObject in grid.LiveTileObjects)
        {
            count += !tileObject.IsDisposed && IsTargetTileObject(tileObject) ? 1 : 0;
        }

        return count;
    }

    private void Count(TileObject tileObject)
    {
        if (++m_disposedCount == m_requiredCount)
        {
            IsCompleted = true;
            Log.Info($"Objective Completed! {tileObject.TileObjectType} count={m_requiredCount} disposed={m_disposedCount}");
        }
    }

    private bool IsRequiredColourInIce(TileObject tileObject) =>
        TileObject.IsMatchableInIceType(requiredType)
        && requiredType - TileObject.Type.MatchableInIce1 == tileObject.TileObjectType - TileObject.Type.Matchable1;

    private bool IsTargetTileObject(TileObject tileObject) =>
        requiredGroupType == LevelObjective.ObjectiveGroupType.Empty
            ? tileObject.TileObjectType == requiredType && (!isInGoo || tileObject.IsInGoo)
            : IsInGroup(tileObject);

    private bool IsInGroup(TileObject tileObject) => requiredGroupType switch
    {
        LevelObjective.ObjectiveGroupType.Ice => tileObject.IsInIce,
        LevelObjective.ObjectiveGroupType.Lava => TileObject.IsLavaType(tileObject.TileObjectType),
        LevelObjective.ObjectiveGroupType.Blocker => TileObject.IsMovableBlocker(tileObject.TileObjectType),
        LevelObjective.ObjectiveGroupType.Heroes => TileObject.IsHeroType(tileObject.TileObjectType),
        LevelObjective.ObjectiveGroupType.GemblockMarbles => TileObject.IsGemblockMarble(tileObject.TileObjectType),
        _ => false,
    };
}
