using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Catches the touches that a lesson forbids and lets the others through.</summary>
public sealed class CanvasRaycastFilter : Component
{
    /// <summary>Asked for a point of the screen.</summary>
    public bool IsHit(Vector2 screenPoint)
    {
        if (LevelManager.Instance is not { m_gridView: { } board, m_tutorial: { } lesson })
            return false;
        var cell = board.GetTilePosition(screenPoint);
        bool isOnBoard = cell.x >= 0 && cell.y >= 0 && cell.x < board.Width && cell.y < board.Height;
        return (isOnBoard || !lesson.m_isOutsideInputAllowed) && !lesson.IsAllowedByTutorial(cell);
    }

    protected override void OnCreate()
    {
        var blocker = Object.GetOrAdd<TouchBlocker>();
        // Only a new touch: a swipe may end beyond the cell that it leads to.
        blocker.Accepts = _ => World.Input is { IsPressed: true } or { IsHeld: false, IsReleased: false } && IsHit(World.Input.PointerPosition);
        Log.Info($"Canvas Raycaster started. Linked image enabled = {blocker.Enabled}");
    }
}
