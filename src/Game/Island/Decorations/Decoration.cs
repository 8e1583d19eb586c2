using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A thing that stands in a room.</summary>
public sealed partial class Decoration : Component
{
    /// <summary>The gift that brings it.</summary>
    public string m_giftItemId = "";

    /// <summary>Middle of the box in which it can be touched, beside its own place.</summary>
    public Vector3 ColliderCenter { get; set; }
}
