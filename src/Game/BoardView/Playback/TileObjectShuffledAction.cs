using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A piece whirls through the middle of the board and lands where the reshuffle has put it.</summary>
public sealed class TileObjectShuffledAction(TileObjectView view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private const float TimeIn = 0.5f;
    private const float TimeAround = 1.5f;
    private const int Curves = 3;
    private const float LandingForce = 1.6f;

    protected override void OnStart()
    {
        PostSound("item_shuffle");
        var view = m_view!;
        var cell = m_viewEvent.m_position;
        var home = TileObjectView.GetTileObjectViewPosition(cell.x, cell.y, 0, 0, view);
        var center = new Vector3(Stage.Width / 2, Stage.Height / 2, 0);

        // Each curve begins where the one before ended.
        var path = new Vector3[Curves * 4];
        path[0] = GetPointNear(center);
        for (int i = 1; i < path.Length - 1; i += 2)
            path[i] = path[i + 1] = GetPointNear(center);
        path[^1] = GetPointNear(center);

        view.DisableWave();
        view.Object.MoveLocal(path[0], TimeIn).OnComplete(() =>
            view.Object.MoveLocalPath(path, TimeAround).OnComplete(() =>
                view.Object.MoveLocal(home, TimeIn).OnComplete(() =>
                {
                    view.RefreshWave();
                    view.Life?.Push(Vector2.UnitY, LandingForce);
                    CompleteAnimation();
                })));
    }

    private static Vector3 GetPointNear(Vector3 center) =>
        center + new Vector3(LookRandom.Range(-2f, 2f), LookRandom.Range(-2f, 2f), 0);
}
