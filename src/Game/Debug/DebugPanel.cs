using Plumora.Engine;

namespace Plumora.Game.Debug;

/// <summary>The panel of cheat builds.</summary>
public sealed class DebugPanel : Component
{
    public bool Visible
    {
        get => Object.ActiveSelf;
        set => Object.SetActive(value);
    }

    public bool IsAutoInput { get; set; }
    public bool IsAlwaysShowHints { get; set; }
    public float TimeScale { get; set; } = 1;

    /// <summary>The picture of the button that opens the panel.</summary>
    public Picture? ToggleButtonImage { get; set; }

    /// <summary>Told with the name of a gesture.</summary>
    public event Action<string>? Gesture;

    public void DebugSwipeUp() => Gesture?.Invoke(nameof(DebugSwipeUp));
    public void DebugSwipeDown() => Gesture?.Invoke(nameof(DebugSwipeDown));
    public void DebugSwipeLeft() => Gesture?.Invoke(nameof(DebugSwipeLeft));
    public void DebugSwipeRight() => Gesture?.Invoke(nameof(DebugSwipeRight));
    public void DebugLongTap() => Gesture?.Invoke(nameof(DebugLongTap));
}
