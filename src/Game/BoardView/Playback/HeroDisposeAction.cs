/*
 * Takes a hero or enemy view off the board in the way that its dispose reason asks for. OnStart
 * goes to the vacuum flight, to a delayed smash or straight to DisposeCounted, which sends a copy
 * to the goal first if the piece counts. The paths normally end in Dispose, where HandleDisposed
 * completes the action through one callback and reports the destroyed view through the other.
 */
using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>A hero or an enemy leaves the board, a hero perhaps to be counted for a goal.</summary>
public sealed class HeroDisposeAction(TileObjectView view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private const float SmashDelay = 0.67f;

    private TileObject.Type m_tileObjectType;

    /// <summary>Bosses also sweep away beasts, which count for no goal of birds.</summary>
    private ObjectiveInfo? Goal => m_view!.TileObject is HeroTileObject { IsOriginal: true } ? HeroGoals.Find(m_tileObjectType) : null;

    protected override void OnStart()
    {
        var view = m_view!;
        var piece = view.TileObject!;
        // Must be set before Goal is read, because the goal is looked up by this type.
        m_tileObjectType = piece.TileObjectType;
        switch (piece.DisposeReason)
        {
            case TileObject.DisposeReasons.DestroyedByVacuumPig:
                // FlyToGoal checks for a goal itself, so without an open one only the vacuum
                // flight plays. Dispose waits for that flight to call back.
                FlyToGoal();
                VacuumFlight.Start(Stage, view, m_viewEvent.m_position, Dispose);
                break;
            case TileObject.DisposeReasons.DestroyedByTruffleHog:
                view.Object.Delay(SmashDelay, () => DisposeCounted(Goal != null));
                break;
            default:
                // A launched hero is not counted here, since HeroFlightAction.Announce handles its
                // goal at takeoff.
                DisposeCounted(piece is HeroTileObject { IsLaunched: false } && Goal != null);
                break;
        }
    }

    private void DisposeCounted(bool isCounted)
    {
        if (!isCounted)
        {
            Dispose();
            return;
        }

        FlyToGoal();
        // The coroutine needs a running view. Without one the action completes directly, so that
        // playback does not wait for a Dispose that would never come.
        if (m_view!.IsRunning)
        {
            m_view.StartRoutine(DisposeNextFrame());
            return;
        }

        Log.Warning($"Trying to invoke {nameof(Dispose)} but it doesnt seem to exist");
        CompleteAnimation();
    }

    private void FlyToGoal()
    {
        if (Goal is not { } goal)
            return;
        var view = m_view!;
        var type = m_tileObjectType;
        view.Transform.LocalPosition = view.Transform.LocalPosition with { Z = 0 };
        view.DisableWave();
        // The event is sent from the flying goal's callback, not at once, so the count follows
        // what the player sees.
        view.SpawnFlyingLevelGoal(goal.Object, () => EventManager.SendEvent(new HeroDisposedEvent { tileObjectType = type }));
    }

    private IEnumerator DisposeNextFrame()
    {
        yield return null;
        Dispose();
    }

    private void Dispose()
    {
        var view = m_view!;
        // Held for the callback, which may run later: if the stage is no longer initialized by
        // then, no event is sent.
        var stage = Stage;
        view.HandleDisposed(CompleteAnimation, () =>
        {
            if (stage.IsInitialized)
            {
                EventManager.SendEvent(new TileObjectViewDestroyedEvent
                {
                    tileObjectType = m_tileObjectType,
                    IsClearAll = view.TileObject!.IsCollectToken,
                });
            }
        });
    }
}
