using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Arrows across the gap between two islands, from where pieces fall in to where they come out. Places are cells.</summary>
internal static class PortalArrows
{
    private const int ArrowsInARow = 5;

    public static Template Template { get; } = new("Arrows", static made =>
    {
        made.Add(new DrawLayer { Layer = "Interface", Order = 3 });
        AddRow(made, new Vector2(0, 5.5f), new Vector2(6, 4.5f));
    }, isActive: false);

    private static void AddRow(SceneObject made, Vector2 from, Vector2 to)
    {
        var way = to - from;
        for (int i = 0; i < ArrowsInARow; i++)
        {
            var arrow = made.AddSprite("Arrow", "effects/aim_arrow", from + way * ((i + 0.5f) / ArrowsInARow), 0.8f);
            arrow.Transform.LocalAngle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90;
            arrow.Object.Add(new Breathe { Amount = 0.14f, Seconds = 0.35f });
        }
    }
}
