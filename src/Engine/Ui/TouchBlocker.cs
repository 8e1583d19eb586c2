namespace Plumora.Engine;

/// <summary>Swallows the pointer over its rectangle: behind panels, and over the whole screen while something runs.</summary>
public sealed class TouchBlocker : PointerTarget
{
    /// <summary>Tapped anywhere on it.</summary>
    public event Action? Tapped;

    protected override void OnReleased(System.Numerics.Vector3 point, bool isOver)
    {
        if (isOver)
            Tapped?.Invoke();
    }
}
