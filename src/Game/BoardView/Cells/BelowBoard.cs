using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Stands under the middle of the board, however many rows the level has.</summary>
public sealed class BelowBoard : Component
{
    private const float Gap = 1.25f;

    protected override void OnFirstRun()
    {
        if (LevelManager.Instance is not { Grid: { } grid } level)
            return;
        var board = level.m_gridView.Transform.Position;
        Transform.Position = new Vector3(board.X + (grid.Width - 1) * 0.5f, board.Y - 0.5f - Gap, 0);
    }
}
