using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>A piece stays but is changed: covered, stunned, dropped by a layer, hit through its ice.</summary>
public sealed class TileObjectChangedAction(TileObjectView? view, GridViewEventInfo viewEvent, TileObjectView? changerView)
    : GridObjectAction(view, viewEvent)
{
    private readonly TileObjectView? m_changerView = changerView;

    public override void Update()
    {
        if (m_view is not { IsAlive: true })
            CompleteAnimation();
    }

    protected override void OnStart()
    {
        if (m_view is not { IsAlive: true, TileObject: { } piece } view)
        {
            CompleteAnimation();
            return;
        }

        view.HandleTileObjectChanged(m_changerView, m_viewEvent, CompleteAnimation);
        if (!Stage.IsInitialized)
            return;
        if (m_viewEvent.m_changeType == TileObject.ChangeType.IceDamaged && piece is { WasInIce: true, IsCollectToken: false }
            && Goals?.GetCollectIceObjective() is { IsCompleted: false } goal)
        {
            view.Transform.LocalPosition = view.Transform.LocalPosition with { Z = 0 };
            view.DisableWave();
            view.SpawnFlyingLevelGoal(goal.Object, () => Tell(piece));
        }
        else if (m_viewEvent.m_changeType == TileObject.ChangeType.AddedGoo && piece is { IsInGoo: true, IsCollectToken: true })
        {
            Tell(piece);
        }
    }

    private static void Tell(TileObject piece) => EventManager.SendEvent(new TileObjectViewChangedEvent
    {
        tileObjectType = piece.TileObjectType,
        isInGoo = piece.IsInGoo,
        wasInIce = piece.WasInIce,
        IsClearAll = piece.IsCollectToken,
    });
}
