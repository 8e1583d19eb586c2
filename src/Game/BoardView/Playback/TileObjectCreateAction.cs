using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Makes the view of a piece. What falls in from above stays unseen until its first fall.</summary>
public sealed class TileObjectCreateAction(TileObjectView? view, GridViewEventInfo viewEvent, bool isLevelStarted)
    : GridObjectAction(view, viewEvent)
{
    private readonly bool m_isLevelStarted = isLevelStarted;

    protected override void OnStart()
    {
        var piece = m_viewEvent.m_tileObject!;
        var cell = m_viewEvent.m_position;
        m_view = Stage.AddTileObjectView(piece, cell, m_isLevelStarted);
        CompleteAnimation();
        if (m_view == null)
            return;
        var grid = LevelManager.Instance!.Grid!;
        if (cell.y >= grid.Height || GridTile.IsSpawner(grid.GetTileType(cell.x, cell.y)))
        {
            m_view.IsStartOpaque = !GridView.IsSimplePiece(piece.TileObjectType);
            m_view.IsFromSpawner = piece.IsFromSpawner;
        }

        m_view.ViewTileX = cell.x;
        m_view.ViewTileY = cell.y;
    }
}
