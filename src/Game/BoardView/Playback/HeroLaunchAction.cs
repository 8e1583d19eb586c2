/*
 * Flies a hero along its path, one tween for each straight leg. OnStart decides whether the flight
 * leaves the board or stops at a cell, and TakeOff then sets the position and the clock before
 * FlyOn moves the view. FlyOn calls itself at each bend until the last leg, which ends in removal
 * or in the hero's death.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>A hero flies in a straight line, to where it ends or off the board.</summary>
public sealed class HeroLaunchAction : HeroFlightAction
{
    private const int CellsOffScreen = 5;

    public HeroLaunchAction(TileObjectView view, GridViewEventInfo viewEvent)
        : base(view, viewEvent)
    {
        // Dividing by the time scale shortens the step as time runs faster: 0.1 s at scale 2
        // becomes 0.05 s. The floor of 0.01 avoids a division by zero.
        if (AuthoredTimePerTile is { } time)
            m_timePerTile = time / Math.Max(0.01f, view.World.Time.TimeScale);
    }

    protected override void OnStart()
    {
        var view = m_view!;
        if (!view.IsAlive)
        {
            CompleteAnimation();
            return;
        }

        view.EndHop();
        view.OnLaunch();
        var grid = LevelManager.Instance!.Grid!;
        var piece = view.TileObject!;
        var end = Path[^1];
        int x = Extend(end.x, grid.Width);
        int y = Extend(end.y, grid.Height);
        // Extend has already pushed an outside end five cells further, so a value past the size
        // can only mean that the hero leaves.
        bool isGoingOff = x < 0 || y < 0 || x > grid.Width || y > grid.Height;
        var target = TileObjectView.GetTileObjectViewPosition(x, y, piece.Z, piece.MovementZ, view);
        if (!isGoingOff)
        {
            if (Stage.GetTileObjectView(grid.GetTopTileObject(end.x, end.y)) is { } struck)
                PostSound(struck.m_soundOnHeroDeath);
            // Its speed may already be that of the chute behind.
            var way = end - Path[^2];
            // Stops half a cell before the last cell, on the side it comes from: a last step of
            // (1, 0) takes 0.5 off X. This needs a path of at least two cells.
            target -= new Vector3(Math.Sign(way.x), Math.Sign(way.y), 0) * 0.5f;
        }

        TakeOff();
        FlyOn(0, target, isGoingOff);
        Announce();
    }

    /// <summary>Straight on to where a chute turns the bird, or to its end.</summary>
    private void FlyOn(int from, Vector3 target, bool isGoingOff)
    {
        var view = m_view!;
        var piece = view.TileObject!;
        int to = from + 1;
        var way = Path[to] - Path[from];
        // Merges equal steps into one leg: (0,0), (1,0), (2,0), (2,1) gives a leg of two steps and
        // then one of a single step.
        while (to < Path.Count - 1 && Path[to + 1] - Path[to] == way)
            to++;
        // A flight without bends skips this call; one with bends makes it for each leg, the first
        // included.
        if (from > 0 || to < Path.Count - 1)
            view.OnFlightTurned(way);
        if (to < Path.Count - 1)
        {
            var corner = TileObjectView.GetTileObjectViewPosition(Path[to].x, Path[to].y, piece.Z, piece.MovementZ, view);
            view.Object.MoveLocal(corner, m_timePerTile * (to - from)).OnComplete(() => FlyOn(to, target, isGoingOff));
            return;
        }

        // The extra five steps match the added distance, so the speed stays the same. TakeOff's
        // timer leaves them out, so the action completes while the view is still flying off.
        view.Object.MoveLocal(target, m_timePerTile * (to - from + (isGoingOff ? CellsOffScreen : 0))).OnComplete(() =>
        {
            if (isGoingOff)
                view.Object.Remove();
            else
                view.HandleHeroDeath();
        });
    }

    /// <summary>
    /// With a size of 8, an end of 8 becomes 13 and -1 becomes -6, while 3 stays 3.
    /// </summary>
    private static int Extend(int end, int size) => end < 0 ? end - CellsOffScreen : end >= size ? end + CellsOffScreen : end;
}
