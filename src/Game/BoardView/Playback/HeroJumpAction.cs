/*
 * Moves a hero along a bent path to its target while it swells and shrinks back. The visible leap
 * takes half of m_jumpTime whatever the distance, and its end triggers the hero's death. The base
 * class runs a separate clock from m_timePerTile, which decides when the action completes.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>A hero leaps in an arc to the target that it chose.</summary>
public sealed class HeroJumpAction : HeroFlightAction
{
    private const float m_jumpTime = 0.75f;
    private const float LandingShare = 0.45f;
    private const float m_jumpScale = 2.5f;
    private const float m_flightCurveBezierHandlessOffsetFromCenterAsPercentageOfFlightLength = 0.25f;

    /// <summary>
    /// Without an authored time a step takes 0.75 * 0.45 = 0.3375 s.
    /// </summary>
    public HeroJumpAction(TileObjectView view, GridViewEventInfo viewEvent)
        : base(view, viewEvent) => m_timePerTile = AuthoredTimePerTile ?? m_jumpTime * LandingShare;

    protected override void OnStart()
    {
        var view = m_view!;
        view.EndHop();
        view.OnLaunch();
        var piece = view.TileObject!;
        var end = Path[^1];
        // Each piece counted on the target cell shifts the landing point by 0.1 in Y and -0.5 in
        // Z, so three of them give (0, 0.3, -1.5).
        int stacked = LevelManager.Instance!.Grid!.GetTileObjectCount(end.x, end.y);
        var target = TileObjectView.GetTileObjectViewPosition(end.x, end.y, piece.Z, piece.MovementZ, view)
            + new Vector3(0, 0.1f, -0.5f) * stacked;
        TakeOff();

        float seconds = m_jumpTime * 0.5f;
        var start = new Vector3(Path[0].x, Path[0].y, 0);
        var control = GetControl(start, target);
        view.Object.MoveLocalPath([start, control, control, target], seconds).OnComplete(view.HandleHeroDeath);
        var scale = view.Transform.LocalScale;
        // Growing takes 0.225 s and shrinking 0.15 s, which together fill the 0.375 s of the leap.
        // The scale is read beforehand so that the hero returns to it.
        view.Object.ScaleTo(scale * m_jumpScale, seconds * 0.6f).SetEase(Ease.InCirc)
            .OnComplete(() => view.Object.ScaleTo(scale, seconds * 0.4f));
        Announce();
    }

    /// <summary>Beside the middle of the way, on its upper side.</summary>
    private static Vector3 GetControl(Vector3 start, Vector3 end)
    {
        var way = end - start;
        float length = way.Length();
        // A leap onto the same spot has no direction; zero avoids a division by zero and leaves
        // the control point at the start.
        var direction = length > 0.00001f ? way / length : Vector3.Zero;
        // The signs keep the side's Y positive for either horizontal direction: from (0, 0) to (4,
        // 0) the control point is (2, 1). A purely vertical way uses its own direction, so the
        // point stays on the line, three quarters along.
        var side = direction.X switch
        {
            > 0 => new Vector3(-direction.Y, direction.X, 0),
            < 0 => new Vector3(direction.Y, -direction.X, 0),
            _ => direction,
        };
        return start + direction * length * 0.5f
            + side * length * m_flightCurveBezierHandlessOffsetFromCenterAsPercentageOfFlightLength;
    }
}
