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

        view.OnLaunch();
        var grid = LevelManager.Instance!.Grid!;
        var piece = view.TileObject!;
        var end = Path[^1];
        int x = Extend(end.x, grid.Width);
        int y = Extend(end.y, grid.Height);
        bool isGoingOff = x < 0 || y < 0 || x > grid.Width || y > grid.Height;
        var target = TileObjectView.GetTileObjectViewPosition(x, y, piece.Z, piece.MovementZ, view);
        if (!isGoingOff)
        {
            if (Stage.GetTileObjectView(grid.GetTopTileObject(end.x, end.y)) is { } struck)
                PostSound(struck.m_soundOnHeroDeath);
            target -= new Vector3(Math.Sign(piece.SpeedX), Math.Sign(piece.SpeedY), 0) * 0.5f;
        }

        TakeOff();
        float seconds = isGoingOff ? m_timePerTile * (Path.Count - 1 + CellsOffScreen) : FlightTime;
        view.Object.MoveLocal(target, seconds).OnComplete(() =>
        {
            if (isGoingOff)
                view.Object.Remove();
            else
                view.HandleHeroDeath();
        });
        Announce();
    }

    private static int Extend(int end, int size) => end < 0 ? end - CellsOffScreen : end >= size ? end + CellsOffScreen : end;
}
