using System.Numerics;

namespace Plumora.Engine;

/// <summary>Calls back when the pointer is let go on it. It sinks while it is held.</summary>
public sealed class Button : PointerTarget
{
    private const float SinkSeconds = 0.07f;
    private const float RiseSeconds = 0.28f;

    private float m_depth;
    private Tween? m_movement;
    private bool m_isSunk;

    /// <summary>What lies on the button's face and goes down with it.</summary>
    public UIRect? Content { get; set; }

    /// <summary>Units that the face goes down when pressed.</summary>
    public float Travel { get; set; } = 8;

    /// <summary>How much smaller the whole gets at the bottom of a press.</summary>
    public float Shrink { get; set; } = 0.03f;

    /// <summary>Told with 0 (up) to 1 (fully down), for pictures that change with it.</summary>
    public event Action<float>? Sinking;

    /// <summary>Told when it becomes usable or unusable.</summary>
    public event Action<bool>? InteractableChanged;

    public event Action? Clicked;

    /// <summary>What a tap does, for code that presses a button itself.</summary>
    public void Click()
    {
        if (CanAct)
            Clicked?.Invoke();
    }

    protected override void OnPressed(Vector3 point) => MoveTo(1, SinkSeconds, Ease.OutQuad);

    protected override void OnHeld(Vector3 point)
    {
        bool isOver = Meets(point);
        if (isOver != m_isSunk)
            MoveTo(isOver ? 1 : 0, SinkSeconds, Ease.OutQuad);
    }

    protected override void OnReleased(Vector3 point, bool isOver)
    {
        MoveTo(0, RiseSeconds, Ease.OutBack);
        if (isOver)
            Clicked?.Invoke();
    }

    protected override void OnCancelled()
    {
        m_movement?.Cancel();
        Sink(0);
        m_isSunk = false;
    }

    protected override void OnInteractableChanged() => InteractableChanged?.Invoke(Interactable);

    private void MoveTo(float depth, float seconds, Ease ease)
    {
        m_isSunk = depth > 0;
        m_movement?.Cancel();
        m_movement = World.Tweens.Value(Object, m_depth, depth, seconds, Sink).SetEase(ease, 1.6f).SetRealTime();
    }

    private void Sink(float depth)
    {
        // Others may have placed or scaled the button meanwhile, so only the change is applied.
        float before = 1 - Shrink * m_depth, now = 1 - Shrink * depth;
        Transform.LocalScale *= now / before;
        if (Content != null)
            Content.AnchoredPosition -= new Vector2(0, Travel * (depth - m_depth));
        m_depth = depth;
        Sinking?.Invoke(depth);
    }
}
