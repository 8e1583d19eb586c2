using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A stop on the way of a <see cref="PathMover"/>, which takes on its place, size and turn.</summary>
public sealed class PathNode : Component
{
    /// <summary>World units a second on the way here.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Of the way here.</summary>
    public Ease Ease { get; set; } = Ease.Linear;

    /// <summary>Where the curve comes from, seen from here.</summary>
    public Vector3 EnterVector { get; set; }

    public float EnterVectorScale { get; set; } = 1;

    /// <summary>Where the curve leaves to, seen from here.</summary>
    public Vector3 ExitVector { get; set; }

    public float ExitVectorScale { get; set; } = 1;

    /// <summary>Seconds to stay before going on.</summary>
    public float Delay { get; set; }

    public Action? OnReached { get; set; }
}
