using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Kind = Plumora.Game.Level.ObjectiveInfo.ObjectiveType;

namespace Plumora.Game.Level;

/// <summary>The goals of the running level, side by side.</summary>
public sealed partial class ObjectivesPanel : Component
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
    public ObjectiveInfo? GetBossObjective(TileObject.Type? type = null) => Find(Kind.Boss, type);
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

    protected override void OnCreate() => EventManager.ConnectFor(this, Events.LevelRestarted, OnLevelRestarted);

    protected override void OnFirstRun() => Init();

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
