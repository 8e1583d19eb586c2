using System.Numerics;

namespace Plumora.Engine;

/// <summary>A widget that the pointer can meet. What lies behind it isn't reached.</summary>
public abstract class PointerTarget : Component
{
    private bool m_interactable = true;

    /// <summary>False: it still catches the pointer, but does nothing.</summary>
    public bool Interactable
    {
        get => m_interactable;
        set
        {
            if (m_interactable == value)
                return;
            m_interactable = value;
            OnInteractableChanged();
        }
    }

    /// <summary>Whether a point counts, in own units around the pivot; without one, the whole rectangle does.</summary>
    public Func<Vector2, bool>? Accepts { get; set; }

    /// <summary>Interactable itself and below interactable groups only.</summary>
    public bool CanAct
    {
        get
        {
            if (!m_interactable || !IsRunning)
                return false;
            for (var at = Object; at != null; at = at.Parent)
            {
                if (at.Get<OpacityGroup>() is { Enabled: true, Interactable: false })
                    return false;
            }

            return true;
        }
    }

    public bool IsPressed
    {
        get;
        private set
        {
            field = value;
            PressedChanged?.Invoke(value);
        }
    }

    /// <summary>Told when a press begins, and when it ends in whatever way.</summary>
    public event Action<bool>? PressedChanged;

    /// <summary>The pointer is on it, with nothing in front.</summary>
    public bool IsPointedAt { get; private set; }

    /// <summary>A scroll view above doesn't take the movement over.</summary>
    protected internal virtual bool KeepsDrag => false;

    protected virtual void OnInteractableChanged() { }

    /// <summary>The pointer has come onto the widget or left it.</summary>
    protected virtual void OnPointed() { }

    protected virtual void OnPressed(Vector3 point) { }

    protected virtual void OnHeld(Vector3 point) { }

    /// <summary>Over tells whether the pointer is still on this widget, with nothing in front.</summary>
    protected virtual void OnReleased(Vector3 point, bool isOver) { }

    /// <summary>The press came to nothing: the widget went away, or a scroll view took the movement.</summary>
    protected virtual void OnCancelled() { }

    protected internal override void OnDisabled() => Cancel();

    /// <summary>Whether a point of the world lies on it, whatever is in front.</summary>
    public bool Meets(Vector3 point)
    {
        if (!Matrix4x4.Invert(Transform.WorldMatrix, out var inverse))
            return false;
        var local = Vector3.Transform(point with { Z = Transform.Position.Z }, inverse);
        Vector2 min = Rect.Min, max = Rect.Max;
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y
            && (Accepts == null || Accepts(new Vector2(local.X, local.Y)));
    }

    internal void Point(bool isPointedAt)
    {
        IsPointedAt = isPointedAt;
        OnPointed();
    }

    internal void Press(Vector3 point)
    {
        if (!CanAct)
            return;
        IsPressed = true;
        OnPressed(point);
    }

    internal void Hold(Vector3 point)
    {
        if (IsPressed)
            OnHeld(point);
    }

    internal void Release(Vector3 point, bool isOver)
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        OnReleased(point, isOver && CanAct);
    }

    internal void Cancel()
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        OnCancelled();
    }
}
