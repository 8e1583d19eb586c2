using System.Numerics;

namespace Plumora.Engine;

/// <summary>The frame's shapes in drawing order, ready to be sent to the graphics card in few batches.</summary>
public sealed class DrawList
{
    /// <summary>A picture about its pivot, its size in interface units, placed by the matrix.</summary>
    public void Add(Sprite sprite, in Matrix4x4 place, Color color, BlendMode blend = BlendMode.Normal, bool isGrey = false)
    {
    }
}
