using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// A piece leaves the board: to the goal that it counts for, into the hero that its match makes, to the boss that swallows
/// it, or simply away.
/// </summary>
public sealed class TileObjectDisposeAction(TileObjectView view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private const float SmashDelay = 0.67f;
    private const float SecondsToGiveWay = 0.12f;
    private const float DepthBehindHero = 0.3f;
    private const float MergedScale = 0.4f;

    public bool IsLevelObjective => Goals?.IsLevelobjective(m_view!.TileObject!) ?? false;

    /// <summary>Flies an object to the place of another, bowing upwards and to the middle; answers the seconds it takes.</summary>
    public static float TweenToTarget(SceneObject moved, SceneObject target, Action? onComplete)
    {
        FlyingLevelGoal.Lift(moved);
        var start = moved.Transform.Position;
        var end = target.Transform.Position;
        float flyTime = LevelManager.Instance?.m_gridView.m_flyToHudTime ?? 0.5f;
        float seconds = Vector2.Distance(start.AsVector2(), end.AsVector2()) * flyTime * 0.2f;
        moved.Move(end with { Z = start.Z }, seconds).SetEase(Ease.InCubic);
        moved.World.Tweens.Value(moved, 0, 1, seconds, t =>
        {
            float bow = MathF.Sin(MathF.PI * t);
            moved.Transform.Position += new Vector3(-0.5f * start.X * bow, 0.5f * bow, 0);
        }).OnComplete(onComplete);
        return seconds;
    }

    /// <summary>What is gone can't be waited for.</summary>
    public override void Update()
    {
        if (m_view is not { IsAlive: true })
            CompleteAnimation();
    }

    public void NotifyHud()
    {
        var piece = m_view!.TileObject!;
        EventManager.SendEvent(new TileObjectViewDestroyedEvent
        {
            tileObjectType = piece.TileObjectType,
            wasInGoo = piece.IsInGoo,
            IsClearAll = piece.IsCollectToken,
            wasInIce = piece.WasInIce,
        });
    }

    protected override void OnStart()
    {
        if (FindBirdFromTurns() is { } bird)
            Stage.StartRoutine(GoWhenHere(bird));
        else
            Go();
    }

    /// <summary>At the end of a won level a bird is on its way to this very cell.</summary>
    private TileObjectView? FindBirdFromTurns() =>
        LevelManager.Instance!.Grid!.GetTopTileObject(m_viewEvent.m_position.x, m_viewEvent.m_position.y)
            is { Creator: TileObject.Creators.LevelEndExtraBooster } bird && LevelManager.Instance.LevelWinCondition is { IsGameWon: true }
            ? Stage.GetTileObjectView(bird) : null;

    private IEnumerator GoWhenHere(TileObjectView bird)
    {
        // It hides in its first frame.
        yield return null;
        yield return null;
        while (bird is { IsAlive: true, Object.ActiveSelf: false } && m_view is { IsAlive: true })
            yield return null;
        if (m_view is { IsAlive: true })
            Go();
    }

    private void Go()
    {
        var view = m_view!;
        var piece = view.TileObject!;
        var match = piece is MatchableTileObject { DisposeReason: TileObject.DisposeReasons.Match } matchable ? matchable.Match : null;
        bool isMorphing = false;
        if (match != null)
        {
            Stage.Notes.PlayMatch(match, view.Object);
            isMorphing = MakesHero(match.MatchType) && LevelManager.Instance!.m_gameLogic!.HasMatchHandler(match.MatchType);
            if (match.HasNeighbouringGemsPositions)
            {
                foreach (var gem in match.NeighbouringGems)
                    Stage.FlyEnergyBallToTarget(piece, gem);
            }
        }

        switch (piece.DisposeReason)
        {
            case TileObject.DisposeReasons.Hero when piece.IsMatchable:
                Stage.Notes.PlayStruck(view.Object);
                break;
            case TileObject.DisposeReasons.DestroyedByVacuumPig:
                VacuumFlight.Start(Stage, view, m_viewEvent.m_position, () => view.HandleDisposed(CompleteAnimation, null));
                return;
            case TileObject.DisposeReasons.DestroyedByTruffleHog:
                view.Object.Delay(SmashDelay, Smash);
                return;
        }

        // Before the piece comes forward for its flight: the glow belongs behind whatever follows it here.
        if (isMorphing && !HasGems(match))
            view.SpawnParticlesOnMorphIntoHero();
        Leave(piece, match, isMorphing);
    }

    private void Leave(TileObject piece, Match? match, bool isMorphing)
    {
        var view = m_view!;
        if (piece is ExtraMovesTileObject extraMoves)
        {
            if (GameHUD.Instance?.m_turnsPanel is { } turns)
                view.SpawnFlyingLevelGoal(turns.ExtraMovesFlyTarget ?? turns.Object, () => turns.AddMoves(extraMoves.ExtraMovesAmount));
            view.HandleDisposed(CompleteAnimation, NotifyHud);
        }
        else if (HasGems(match))
        {
            view.Object.Delay(EnergyBall.WAIT_BEFORE_MOVE_TIME + EnergyBall.MOVE_TIME, () => view.HandleDisposed(CompleteAnimation, NotifyHud));
        }
        else if (FindGoal(piece) is { } goal)
        {
            if (isMorphing && m_viewEvent.m_position == new IntVec2(match!.X, match.Y))
                GiveWayToHero(goal);
            else
                LeaveToGoal(goal, piece.TileObjectType == TileObject.Type.StaticMushroom);
        }
        else if (isMorphing)
        {
            MorphInto(match!);
        }
        else
        {
            view.HandleDisposed(CompleteAnimation, NotifyHud);
        }
    }

    private static bool HasGems(Match? match) => match is { HasNeighbouringGems: true };

    private static bool MakesHero(Match.Type type) =>
        type is Match.Type.Square4 or Match.Type.Line4 or Match.Type.L5 or Match.Type.T5 or Match.Type.Line5;

    private void Smash()
    {
        var view = m_view!;
        if (Goals?.GetCollectMatchableObjective(view.TileObject!.TileObjectType) is not { } goal)
        {
            view.HandleDisposed(CompleteAnimation, null);
            return;
        }

        PrepareFlight();
        TweenToTarget(view.Object, goal.Object, () => view.HandleDisposed(CompleteAnimation, NotifyHud));
    }

    private void LeaveToGoal(ObjectiveInfo goal, bool isFlyingFirst)
    {
        var view = m_view!;
        PrepareFlight();
        if (isFlyingFirst)
        {
            CompleteAnimation();
            TweenToTarget(view.Object, goal.Object, () => view.HandleDisposed(null, NotifyHud));
            return;
        }

        view.HandleDisposed(null, () => view.SpawnFlyingLevelGoal(goal.Object, () =>
        {
            CompleteAnimation();
            NotifyHud();
        }));
    }

    /// <summary>The hero appears in this very cell, where a burst and an icon would hide its face.</summary>
    private void GiveWayToHero(ObjectiveInfo goal)
    {
        var view = m_view!;
        PrepareFlight();
        view.SpawnFlyingLevelGoal(goal.Object, NotifyHud);
        view.Object.ScaleTo(0, SecondsToGiveWay).OnComplete(view.Object.Remove);
    }

    private void MorphInto(Match match)
    {
        var view = m_view!;
        var world = view.World;
        float seconds = Stage.MorphingIntoHeroTime;
        // Behind the hero, whose face it would cover on its way up.
        float depth = Math.Max(view.Transform.LocalPosition.Z, match.Y + DepthBehindHero);
        view.Transform.LocalPosition = view.Transform.LocalPosition with { Z = depth };
        view.Object.ScaleTo(MergedScale, seconds).SetEase(Ease.InCubic);
        view.Object.MoveLocal(new Vector3(match.X, match.Y, depth), seconds).SetEase(Ease.InSine)
            .OnComplete(() => world.Tweens.Delay(null, world.Time.Delta * 0.5f, view.Object.Remove));
        world.Tweens.Delay(null, seconds, CompleteAnimation);
        if (Stage.IsInitialized)
            NotifyHud();
    }

    private void PrepareFlight()
    {
        var transform = m_view!.Transform;
        transform.LocalPosition = transform.LocalPosition with { Z = 0 };
        m_view.DisableWave();
    }

    private static ObjectiveInfo? FindGoal(TileObject piece)
    {
        if (Goals is not { } goals)
            return null;
        var type = piece.TileObjectType;
        if (piece.IsMatchable)
        {
            return piece.WasInIce ? goals.GetCollectIceObjective()
                : piece.IsInGoo ? goals.GetGooObjective()
                : goals.GetCollectMatchableObjective(type);
        }

        if (TileObject.IsHeroType(type))
            return goals.GetCollectHeroObjective(type);
        if (TileObject.IsMovableBlocker(type))
            return goals.GetCollectBlockerObjective() ?? goals.GetCollectStaticObjective(type);
        if (TileObject.IsColoredLava(type))
            return goals.GetCollectColoredLavaObjective();
        if (TileObject.IsGemblockMarble(type))
            return goals.GetCollectAllGemblockMarbleObjective() ?? goals.GetCollectGemblockMarbleObjective(type);
        if (TileObject.IsLavaType(type))
            return goals.GetCollectLavaObjective();
        if (piece is not BreakableTileObject)
            return null;
        return type switch
        {
            TileObject.Type.Static11 => goals.GetGooObjective(),
            TileObject.Type.Static7 => goals.GetCollectStaticObjective(type),
            TileObject.Type.StaticMushroom => goals.GetCollectMushroomObjective(),
            TileObject.Type.StaticFlower => goals.GetCollectFlowerObjective(),
            _ => null,
        };
    }
}
