using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>A nest blasts the whole board: this part of its effect lies over the level's middle, wherever the nest was.</summary>
public sealed class BombEggsDestroyedVFXController : Component
{
    public SceneObject? maskPC;

    protected override void OnCreate() => FollowLevel();

    protected override void LateTick() => FollowLevel();

    private void FollowLevel()
    {
        if (maskPC != null && LevelManager.Instance is { Grid: { } grid } level)
            maskPC.Transform.Position = level.m_gridView.Transform.Position + new Vector3(grid.Width - 1, grid.Height - 1, 0) * 0.5f;
    }
}
