using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Marks out a box around its object for others to read.</summary>
public sealed class CylinderGizmo : Component
{
    public Color Color { get; set; } = Color.White;

    public Vector3 Size { get; set; } = new(10);

    /// <summary>Its children are a way, not a box.</summary>
    public bool DrawPath { get; set; }
}
