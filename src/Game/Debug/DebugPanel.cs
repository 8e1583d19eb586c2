using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>The panel of cheat builds.</summary>
public sealed class DebugPanel : Component, IPopupCompanion
{
    /// <summary>How the panel is built; while there is none, cheat builds go without.</summary>
    public static Template? Template
    {
        get => World.Current.Slot<Kept>().Template;
        set => World.Current.Slot<Kept>().Template = value;
    }

    public bool Visible
    {
        get => Object.ActiveSelf;
        set => Object.SetActive(value);
    }

    public bool IsAutoInput { get; set; }
    public bool IsAlwaysShowHints { get; set; }
    public float TimeScale { get; set; } = 1;

    /// <summary>Every board is drawn with it, while there is one.</summary>
    public int? Seed { get; set; }

    public bool? IsNewReshuffleOn { get; set; }
    public int? MaximumMatchesPerReshuffle { get; set; }
    public int? MinimumMatchesPerReshuffle { get; set; }

    /// <summary>The picture of the button that opens the panel.</summary>
    public Picture? ToggleButtonImage { get; set; }

    /// <summary>Told with the name of a gesture.</summary>
    public event Action<string>? Gesture;

    public void DebugSwipeUp() => Gesture?.Invoke(nameof(DebugSwipeUp));
    public void DebugSwipeDown() => Gesture?.Invoke(nameof(DebugSwipeDown));
    public void DebugSwipeLeft() => Gesture?.Invoke(nameof(DebugSwipeLeft));
    public void DebugSwipeRight() => Gesture?.Invoke(nameof(DebugSwipeRight));
    public void DebugLongTap() => Gesture?.Invoke(nameof(DebugLongTap));

    bool IPopupCompanion.NeedsTouches => Visible;

    private sealed class Kept
    {
        public Template? Template;
    }
}
