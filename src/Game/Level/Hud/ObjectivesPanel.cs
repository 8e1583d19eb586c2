using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Kind = Plumora.Game.Level.ObjectiveInfo.ObjectiveType;

namespace Plumora.Game.Level;

/// <summary>The goals of the running level, side by side.</summary>
public sealed class ObjectivesPanel : Component
{
    /// <summary>Longer than any goal needs to get here; a fish takes its time in the pond.</summary>
    private const float SecondsUntilSync = 4;

    private float m_restTime;

    public List<ObjectiveInfo> m_objectives = [];

    public bool IsAllObjectivesCompleted => m_objectives.TrueForAll(static goal => goal.IsCompleted);

    public ObjectiveInfo? GetCollectMatchableObjective(TileObject.Type type) => Find(Kind.Matchable, type);
    public ObjectiveInfo? GetCollectHeroObjective(TileObject.Type type) => Find(Kind.Hero, type);
    public ObjectiveInfo? GetCollectHeroesObjective() => Find(Kind.Heroes);
    public ObjectiveInfo? GetCollectStaticObjective(TileObject.Type type) => Find(Kind.Static, type);
    public ObjectiveInfo? GetCollectGemblockMarbleObjective(TileObject.Type type) => Find(Kind.GemblockMarble, type);
    public ObjectiveInfo? GetCollectAllGemblockMarbleObjective() => Find(Kind.GemblockMarbleAll);
    public ObjectiveInfo? GetCollectColoredLavaObjective() => Find(Kind.ColoredLava);
    public ObjectiveInfo? GetCollectLavaObjective() => Find(Kind.Lava);
    public ObjectiveInfo? GetCollectBlockerObjective() => Find(Kind.Blocker);
    public ObjectiveInfo? GetCollectIceObjective() => Find(Kind.Ice);
    public ObjectiveInfo? GetCollectMushroomObjective() => Find(Kind.Mushroom);
    public ObjectiveInfo? GetCollectFlowerObjective() => Find(Kind.Flower);
    public ObjectiveInfo? GetGooObjective() => Find(Kind.Goo);
    public ObjectiveInfo? GetMudObjective() => Find(Kind.Mud);
    public ObjectiveInfo? GetGrassObjective() => Find(Kind.Grass);
    public ObjectiveInfo? GetEnemyObjective() => Find(Kind.Enemies);
    public ObjectiveInfo? GetRescueDuckObjective() => Find(Kind.RescueFish);
    public ObjectiveInfo? GetBossObjective(TileObject.Type type) => Find(Kind.Boss, type);
    public ObjectiveInfo? GetBombNestObjective() => Find(Kind.BombNest);

    /// <summary>Whether the piece counts for a goal of the level, reached or not.</summary>
    public bool IsLevelobjective(TileObject piece)
    {
        var type = piece.TileObjectType;
        return (piece.IsEnemy && GetEnemyObjective() != null)
            || GetBossObjective(type) != null
            || (type == TileObject.Type.BombNest && GetBombNestObjective() != null)
            || GetCollectHeroObjective(type) != null
            || (piece.WasInIce && GetCollectIceObjective() != null)
            || GetCollectMatchableObjective(type) != null
            || GetCollectGemblockMarbleObjective(type) != null
            || (TileObject.IsGemblockMarble(type) && GetCollectAllGemblockMarbleObjective() != null)
            || GetCollectStaticObjective(type) != null
            || (TileObject.IsMovableBlocker(type) && GetCollectBlockerObjective() != null)
            || (TileObject.IsLavaType(type) && GetCollectLavaObjective() != null)
            || (IsGoo(piece) && GetGooObjective() != null);
    }

    /// <summary>Whether the piece belongs to a goal that is still open.</summary>
    public bool IsHighlightObjective(TileObject piece)
    {
        var type = piece.TileObjectType;
        return (piece.IsEnemy && IsOpen(GetEnemyObjective()))
            || (piece is BossTileObject { Health: 1 } && IsOpen(GetBossObjective(type)))
            || (type == TileObject.Type.BombNest && IsOpen(GetBombNestObjective()))
            || (piece.IsFish && IsOpen(GetRescueDuckObjective()))
            || (type == TileObject.Type.StaticFlower && IsOpen(GetCollectFlowerObjective()))
            || (type == TileObject.Type.StaticMushroom && IsOpen(GetCollectMushroomObjective()))
            || (TileObject.IsColoredLava(type) && IsOpen(GetCollectColoredLavaObjective()))
            || (TileObject.IsHeroType(type) && IsOpen(GetCollectHeroesObjective()))
            || (TileObject.IsGemblockMarble(type) && IsOpen(GetCollectAllGemblockMarbleObjective()))
            || IsOpen(GetCollectGemblockMarbleObjective(type))
            || (TileObject.IsMovableBlocker(type) && IsOpen(GetCollectBlockerObjective()))
            || (TileObject.IsLavaType(type) && IsOpen(GetCollectLavaObjective()))
            || (type == TileObject.Type.Static10 && IsOpen(GetMudObjective()))
            || IsOpen(GetCollectHeroObjective(type))
            || IsOpen(GetCollectMatchableObjective(type))
            || IsOpen(GetCollectStaticObjective(type))
            || (IsGoo(piece) && IsOpen(GetGooObjective()))
            || (piece is { IsMatchable: true, IsInIce: true } && IsOpen(GetCollectIceObjective()));
    }

    public ObjectiveInfo? GetObjective(int index) => index < m_objectives.Count ? m_objectives[index] : null;

    public void ShowObjectiveInfoHighlight()
    {
        foreach (var goal in m_objectives)
            goal.SetObjectiveHighlight(!goal.IsCompleted);
    }

    public void HideObjectiveInfoHighlight()
    {
        foreach (var goal in m_objectives)
            goal.SetObjectiveHighlight(false);
    }

    /// <summary>Each goal swells in turn: these are the ones.</summary>
    public void Present()
    {
        for (int i = 0; i < m_objectives.Count; i++)
        {
            var goal = m_objectives[i];
            goal.Object.Delay(i * 0.12f, () => goal.Swell(1.25f));
        }
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.LevelStarted, Rebuild);
        EventManager.ConnectFor(this, Events.LevelRestarted, Rebuild);
    }

    protected override void Tick()
    {
        bool isResting = LevelManager.Instance is { IsPlayerMoveState: true, m_gridView: { IsIdle: true, NumberOfEvents: 0 } };
        m_restTime = isResting ? m_restTime + World.Time.Delta : 0;
        if (m_restTime < SecondsUntilSync)
            return;
        m_restTime = 0;
        foreach (var goal in m_objectives)
            goal.Sync();
    }

    private void Rebuild()
    {
        foreach (var goal in m_objectives)
            goal.Object.RemoveNow();
        m_objectives.Clear();
        foreach (var objective in LevelManager.Instance?.LevelWinCondition?.GetObjectives() ?? [])
        {
            if (KindOf(objective) is not { } wanted || Find(wanted.Kind, wanted.Type) != null)
                continue;
            var goal = Object.AddBox(wanted.Kind.ToString()).Add<ObjectiveInfo>();
            m_objectives.Add(goal);
            goal.Init(wanted.Kind, wanted.Type);
        }

        // Four goals and more move together and get a little smaller.
        float room = Rect.Width / Math.Max(1, m_objectives.Count * ObjectiveInfo.Width);
        Transform.SetScale(Math.Min(1, room));
    }

    private static (Kind Kind, TileObject.Type Type)? KindOf(ILevelObjective objective)
    {
        var type = objective.GetRequiredTileObjectType();
        var cell = objective.GetRequiredGridTileType();
        Kind? group = objective.GetRequiredTileObjectGroupType() switch
        {
            LevelObjective.ObjectiveGroupType.Ice => Kind.Ice,
            LevelObjective.ObjectiveGroupType.Lava => Kind.Lava,
            LevelObjective.ObjectiveGroupType.Blocker => Kind.Blocker,
            LevelObjective.ObjectiveGroupType.Heroes => Kind.Heroes,
            LevelObjective.ObjectiveGroupType.GemblockMarbles => Kind.GemblockMarbleAll,
            _ when type == TileObject.Type.Empty => GridTile.IsMud(cell) ? Kind.Mud : GridTile.IsGrass(cell) ? Kind.Grass : null,
            _ when TileObject.IsEnemyType(type) => Kind.Enemies,
            _ when type == TileObject.Type.BombNest => Kind.BombNest,
            _ when type == TileObject.Type.Static11 || objective.IsGooRequired => Kind.Goo,
            _ when type == TileObject.Type.StaticFlower => Kind.Flower,
            _ when type == TileObject.Type.StaticMushroom => Kind.Mushroom,
            _ when type == TileObject.Type.Fish => Kind.RescueFish,
            _ when TileObject.IsColoredLava(type) && objective.IsColoredLava => Kind.ColoredLava,
            _ => null,
        };
        if (group is { } whole)
            return (whole, TileObject.Type.Empty);

        Kind? single = type switch
        {
            TileObject.Type.Empty => null,
            TileObject.Type.Grandhog or TileObject.Type.VacuumPig or TileObject.Type.TruffleHog => Kind.Boss,
            _ when TileObject.IsHeroType(type) => Kind.Hero,
            _ when TileObject.IsMatchableType(type) || TileObject.IsMatchableInIceType(type) => Kind.Matchable,
            _ when TileObject.IsLavaType(type) => Kind.Lava,
            _ when TileObject.IsGemblockMarble(type) => Kind.GemblockMarble,
            _ when TileObject.IsColoredLava(type) => Kind.ColoredLava,
            _ when TileObject.IsMovableBlocker(type) || TileObject.IsStaticType(type) => Kind.Static,
            _ => null,
        };
        return single is { } found ? (found, type) : null;
    }

    private static bool IsOpen(ObjectiveInfo? goal) => goal is { IsCompleted: false };

    private static bool IsGoo(TileObject piece) =>
        piece.TileObjectType == TileObject.Type.Static11 || piece is { IsMatchable: true, IsInGoo: true };

    private ObjectiveInfo? Find(Kind kind, TileObject.Type? type = null)
    {
        foreach (var goal in m_objectives)
        {
            if (goal.m_type == kind && (type == null || goal.m_tileObjectType == type))
                return goal;
        }

        return null;
    }
}
