using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A piece goes under in one cell and comes up in another.</summary>
public abstract class VanishingMoveAction(TileObjectView? view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    protected override void OnStart()
    {
        var view = m_view!;
        var to = m_viewEvent.m_path![^1];
        float duration = Stage.m_defaultTimePerTile;
        var target = TileObjectView.GetTileObjectViewPosition(to.x, to.y, m_viewEvent.m_z, m_viewEvent.m_z, view);
        view.VortexDisappear();
        view.DisableWave();
        view.Object.Delay(duration * 0.5f, () =>
        {
            CompleteAnimation();
            view.Transform.LocalPosition = target;
            view.RefreshWave();
        });
        view.HandleMoved(duration * 1.25f, m_viewEvent.m_path[0], to);
        view.Object.Delay(duration * 0.5f, view.VortexAppear);
    }
}

public sealed class WaterVortexMoveAction(TileObjectView? view, GridViewEventInfo viewEvent) : VanishingMoveAction(view, viewEvent);

public sealed class PortalMoveAction(TileObjectView? view, GridViewEventInfo viewEvent) : VanishingMoveAction(view, viewEvent);
