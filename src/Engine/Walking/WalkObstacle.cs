using System.Numerics;

namespace Plumora.Engine;

/// <summary>Cuts a hole into the floor that its object stands on. While it is dragged about, switch it off.</summary>
public sealed class WalkObstacle : Component
{
    private const int RoundCorners = 10;

    public Vector2 Center { get; set; }

    /// <summary>In x and z of the object.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    public bool IsRound { get; set; }

    internal IEnumerable<Vector2> Outline
    {
        get
        {
            int corners = IsRound ? RoundCorners : 4;
            // A square stands on its sides, and its corners are further out than its middle is from them.
            float reach = IsRound ? 0.5f : MathF.Sqrt(0.5f);
            for (int i = 0; i < corners; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / corners);
                yield return Center + new Vector2(cos, sin) * reach * Size;
            }
        }
    }

    protected internal override void OnEnabled() => World.Slot<WalkMap>().Add(this);

    protected internal override void OnDisabled() => World.Slot<WalkMap>().Remove(this);
}
