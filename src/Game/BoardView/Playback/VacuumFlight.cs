using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>What the vacuum pig sucks in flies to its mouth and shrinks.</summary>
internal static class VacuumFlight
{
    private const float Delay = 0.6f;

    /// <summary>Of the hose, which the pig holds before its feet.</summary>
    private static readonly Vector3 s_mouth = new(0.5f, -0.3f, -1);

    public static void Start(GridView stage, TileObjectView view, IntVec2 from, Action onArrived)
    {
        if (stage.GetBossTileObjectView() is not { TileObject: { } pig } boss)
        {
            onArrived();
            return;
        }

        var start = TileObjectView.GetTileObjectViewPosition(from.x, from.y, 0, 0, view);
        var end = TileObjectView.GetTileObjectViewPosition(pig.X, pig.Y, 0, 0, boss);
        float farthest = 0;
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(0, 0), new(0, stage.Height - 1), new(stage.Width - 1, 0), new(stage.Width - 1, stage.Height - 1)])
            farthest = Math.Max(farthest, Vector2.Distance(corner, end.AsVector2()));
        float height = -0.5f * Math.Min(Math.Abs(end.X - start.X), Math.Abs(end.Y - start.Y));
        if (start.Y >= end.Y && height > -1)
            height = -1;
        float seconds = 2 * Vector2.Distance(start.AsVector2(), end.AsVector2()) / Math.Max(farthest, 0.001f);
        view.Object.ScaleTo(new Vector3(0.15f, 0.15f, 1), 0.2f * (seconds + Delay)).SetDelay(0.8f * (seconds + Delay));
        end += s_mouth;
        view.World.Tweens.Value(view.Object, 0, 1, seconds, t => view.Transform.LocalPosition = GetArcPoint(start, end, height, t))
            .SetDelay(Delay).OnComplete(onArrived);
    }

    /// <summary>A point of the straight way, moved aside by half a wave of this height.</summary>
    public static Vector3 GetArcPoint(Vector3 start, Vector3 end, float height, float t)
    {
        var normal = Vector3.UnitY;
        if (Math.Abs(start.Y - end.Y) >= 0.1f)
        {
            var way = Vector3.Normalize(end - start);
            var across = Vector3.UnitY - way * Vector3.Dot(Vector3.UnitY, way);
            normal = across.Length() > 0.00001f ? Vector3.Normalize(across) : Vector3.Zero;
        }

        return start + (end - start) * t + normal * (MathF.Sin(MathF.PI * t) * height);
    }
}
