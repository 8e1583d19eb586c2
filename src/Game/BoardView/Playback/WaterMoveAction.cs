using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The stream carries a piece on by one cell; it leans into the way.</summary>
public sealed class WaterMoveAction(TileObjectView? view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private const float Lean = 20;

    /// <summary>The way is covered in the first part of the time; the rest is spent swaying back and forth.</summary>
    private const float WayShare = 0.6f;

    /// <summary>The piece has reached its new cell, where it may still sway.</summary>
    public bool IsThere { get; private set; }

    protected override void OnStart()
    {
        var view = m_view!;
        var to = m_viewEvent.m_path![^1];
        float duration = Stage.m_defaultTimePerTile;
        var target = TileObjectView.GetTileObjectViewPosition(to.x, to.y, m_viewEvent.m_z, m_viewEvent.m_z, view);
        view.Drift(target, duration, () =>
        {
            CompleteAnimation();
            view.RefreshWave();
        });
        view.Object.Delay(duration * WayShare, () => IsThere = true);
        view.HandleMoved(duration, m_viewEvent.m_path[0], to);
        view.Object.RotateTo(target.X < view.Transform.LocalPosition.X ? Lean : -Lean, duration * 0.5f).SetLoops(2);
    }
}
