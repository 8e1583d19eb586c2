using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Keeps decorations from standing in each other.</summary>
public static class RoomSpace
{
    /// <summary>Rounds in which neighbours push; with more than two around, the last one may still be touched a little.</summary>
    private const int Rounds = 3;

    /// <summary>The place nearest to this one at which a decoration stands beside all others.</summary>
    public static Vector3 KeepApart(Decoration placed, Vector3 place)
    {
        float own = RadiusOf(placed);
        if (own <= 0 || placed.Object.Parent is not { } root)
            return place;
        for (int round = 0; round < Rounds; round++)
        {
            foreach (var sibling in root.Children)
            {
                if (sibling == placed.Object || !sibling.IsActive || sibling.Get<Decoration>() is not { } other || RadiusOf(other) is not (> 0 and var radius))
                    continue;
                var away = (place - other.Transform.Position) with { Y = 0 };
                float distance = away.Length(), room = own + radius;
                if (distance < room)
                    place += (distance < 1e-3f ? Vector3.UnitX : away / distance) * (room - distance);
            }
        }

        return WalkMap.Current.Nearest(place, float.MaxValue) ?? place;
    }

    /// <summary>0 for what others can stand in, such as a rug.</summary>
    private static float RadiusOf(Decoration decoration) =>
        decoration.Get<WalkObstacle>() is { } obstacle ? Math.Max(obstacle.Size.X, obstacle.Size.Y) / 2 * decoration.Transform.LocalScale.X : 0;
}
