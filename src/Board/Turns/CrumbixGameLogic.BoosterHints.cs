namespace Plumora.Board;

/// <summary>Tells when a booster would finish the level, so that its button can call for attention.</summary>
public partial class CrumbixGameLogic
{
    public bool CanCompleteLevelWithHammer()
    {
        ILevelObjective? last = null;
        foreach (var objective in GetObjectives())
        {
            int remaining = objective.GetRemainingCount();
            if (remaining > 1 || (remaining == 1 && last != null))
            {
                return false;
            }

            if (remaining == 1)
            {
                last = objective;
            }
        }

        return last != null && CanCompleteObjectiveWithHammer(last);
    }

    /// <summary>The colour whose removal would finish the level, or Empty.</summary>
    public TileObject.Type CanCompleteLevelWithColorRemover()
    {
        ILevelObjective? last = null;
        foreach (var objective in GetObjectives())
        {
            if (objective.IsCompleted)
            {
                continue;
            }

            if (last != null)
            {
                return TileObject.Type.Empty;
            }

            last = objective;
        }

        return last == null ? TileObject.Type.Empty : CanCompleteObjectiveWithColorRemover(last);
    }

    private List<ILevelObjective> GetObjectives() =>
        (m_levelWinCondition as CrumbixLevelWinCondition)?.GetObjectives() ?? [];

    private bool CanCompleteObjectiveWithHammer(ILevelObjective objective)
    {
        if (objective.GetRemainingCount() != 1)
        {
            return false;
        }

        foreach (var tile in m_grid.Tiles)
        {
            if (CanCompleteObjectiveWithHammer(objective, tile.X, tile.Y))
            {
                return true;
            }
        }

        return false;
    }

    private bool CanCompleteObjectiveWithHammer(ILevelObjective objective, int x, int y)
    {
        var target = GetHammerTarget(x, y);
        if (objective.GetRequiredGridTileType() == GridTile.Type.Mud1 && m_grid.GetTile(x, y) is { TileType: GridTile.Type.Mud1, Health: 1 })
        {
            int count = m_grid.GetTileObjectCount(x, y);
            if (count == 0 || (count == 1 && target != null && LeavesTileBareAfterHit(target)))
            {
                return true;
            }
        }

        if (objective.GetRequiredTileObjectType() == TileObject.Type.Fish)
        {
            return CanRescueFishWithHammer(target, x, y);
        }

        if (target is BossTileObject boss)
        {
            return boss.CurrentHP == 1;
        }

        return target != null && IsObjectiveTileObject(objective, target) && CanDestroyWithHammer(target, x, y);
    }

    private static bool LeavesTileBareAfterHit(TileObject target)
    {
        var type = target.TileObjectType;
        return (TileObject.IsMatchableType(type) && !target.IsInIce)
            || (TileObject.IsColoredLava(type) && target.Health == 1)
            || TileObject.IsLavaType(type);
    }

    private bool CanRescueFishWithHammer(TileObject? target, int x, int y)
    {
        if (target is { IsFish: true, Health: FishTileObject.InBasket, Z: 0, IsLuggage: false } && IsRescueTile(x, y))
        {
            return true;
        }

        bool isFreeFishAlone = m_grid.GetTileObjectCount(x, y) == 1
            && m_grid.GetTopTileObject(x, y) is { IsLuggage: false } top && IsFreeFish(top);
        return isFreeFishAlone
            && y > 0
            && IsRescueTile(x, y - 1)
            && GetHammerTarget(x, y - 1) is { Z: 0, IsLuggage: false } below
            && CanDestroyWithHammer(below, x, y - 1);
    }

    private bool IsRescueTile(int x, int y) =>
        m_grid.GetIsWaterOrWaterVortex(x, y) || FishTileObject.IsInBottomTileOfTheGrid(this, x, y);

    private static bool IsObjectiveTileObject(ILevelObjective objective, TileObject tileObject)
    {
        var type = tileObject.TileObjectType;
        return type == objective.GetRequiredTileObjectType() || objective.GetRequiredTileObjectGroupType() switch
        {
            LevelObjective.ObjectiveGroupType.Blocker => TileObject.IsMovableBlocker(type),
            LevelObjective.ObjectiveGroupType.Lava => TileObject.IsLavaType(type),
            LevelObjective.ObjectiveGroupType.Ice => tileObject.IsInIce,
            _ => false,
        };
    }

    private bool CanDestroyWithHammer(TileObject tileObject, int x, int y) => tileObject switch
    {
        EnemyTileObject enemy when CanDestroyEnemyWithHammer(enemy) => true,
        // Without its last armour it drowns.
        TurtleTileObject { Armor: 1 } => m_grid.GetIsWaterOrWaterVortex(x, y),
        { IsEnemy: true } => false,
        _ => tileObject.Health == 1,
    };

    private static bool CanDestroyEnemyWithHammer(EnemyTileObject enemy) =>
        enemy.IsStunned || enemy.TileObjectType is TileObject.Type.Enemy3 or TileObject.Type.EnemyWaterFrog;

    private TileObject.Type CanCompleteObjectiveWithColorRemover(ILevelObjective objective)
    {
        int remaining = objective.GetRemainingCount();
        var required = objective.GetRequiredTileObjectType();
        if (TileObject.IsMatchableType(required))
        {
            int count = m_grid.GetTileObjects().Count(
                tileObject => tileObject.TileObjectType == required && (!objective.IsGooRequired || tileObject.IsInGoo));
            return count >= remaining ? required : TileObject.Type.Empty;
        }

        if (objective.GetRequiredTileObjectGroupType() != LevelObjective.ObjectiveGroupType.Ice)
        {
            return TileObject.Type.Empty;
        }

        return m_grid.GetTileObjects()
            .Where(static tileObject => tileObject.IsInIce)
            .GroupBy(static tileObject => tileObject.TileObjectType)
            .FirstOrDefault(colour => colour.Count() >= remaining)?.Key ?? TileObject.Type.Empty;
    }
}
