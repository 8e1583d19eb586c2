using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Shows a part of a longer content, which follows the pointer, rolls on when it is let go, gives way beyond its ends and
/// comes back.
/// </summary>
public sealed class ScrollView : PointerTarget
{
    private const float UnitsPerWheelTurn = 240;
    private const float Friction = 2.6f;
    private const float PullBack = 14;
    private const float Rest = 6;

    /// <summary>From here on it only rolls as far as a button is high: nobody has to stop it, and a tap means what is there.</summary>
    private const float SlowRoll = 300;

    private float m_offset;
    private float m_pressOffset;
    private Vector3 m_pressPoint;
    private float? m_target;
    private Tween? m_jump;
    private bool m_isDragged;

    /// <summary>Of the view, when its place in the content was chosen.</summary>
    private float m_length;

    /// <summary>Hangs on the view's upper edge, or on its left edge when scrolling sideways.</summary>
    public UIRect Content { get; set; } = null!;

    public bool IsHorizontal { get; set; }

    /// <summary>In units; when set, a drag always ends on a whole page.</summary>
    public float PageSize { get; set; }

    /// <summary>Units a second towards the end.</summary>
    public float Velocity { get; set; }

    public event Action? Scrolled;

    /// <summary>The player has let go of the content; the velocity is what the drag gave it.</summary>
    public event Action? DragEnded;

    /// <summary>Pressed and let go without a movement, where nothing else is to be pressed.</summary>
    public event Action? Tapped;

    /// <summary>Takes the mouse's wheel over from the view; positive is towards the end.</summary>
    public Action<float>? WheelTurned { get; set; }

    /// <summary>How far the content can go, in units.</summary>
    public float Range => Math.Max(0, Along(Content.Size) - Along(Rect.Size));

    /// <summary>Units from the beginning.</summary>
    public float Offset
    {
        get => m_offset;
        set
        {
            if (m_offset == value)
                return;
            m_offset = value;
            Content.AnchoredPosition = IsHorizontal ? new Vector2(-value, 0) : new Vector2(0, value);
            Scrolled?.Invoke();
        }
    }

    /// <summary>1 is the top and 0 the bottom; sideways, 0 is left and 1 is right.</summary>
    public float Position
    {
        get
        {
            float share = Range > 0 ? m_offset / Range : 0;
            return IsHorizontal ? share : 1 - share;
        }
        set => JumpToOffset(OffsetAt(value));
    }

    public int Page => PageSize > 0 ? (int)MathF.Round(m_offset / PageSize) : 0;

    /// <summary>Is there at once, and at rest.</summary>
    public void JumpToOffset(float offset)
    {
        Stop();
        m_length = Along(Rect.Size);
        Offset = Math.Clamp(offset, 0, Range);
    }

    public Tween ScrollTo(float position, float seconds) => ScrollToOffset(OffsetAt(position), seconds);

    public Tween ScrollToOffset(float offset, float seconds)
    {
        Stop();
        offset = Math.Clamp(offset, 0, Range);
        m_jump = World.Tweens.Value(Object, () => m_offset, offset, seconds, at => Offset = at).SetEase(Ease.OutCubic).SetRealTime();
        return m_jump;
    }

    public bool CanScroll(bool upright) => upright != IsHorizontal && CanAct;

    /// <summary>For a press on whatever is in it. Answers whether all passed by so quickly that nobody can have meant more.</summary>
    internal bool StopRolling()
    {
        bool wasQuick = Math.Abs(Velocity) > SlowRoll && CanAct;
        Velocity = 0;
        return wasQuick;
    }

    /// <summary>The press has become a movement along the view.</summary>
    internal void BeginDrag() => m_isDragged = IsPressed;

    internal void ScrollBy(float turns)
    {
        if (WheelTurned != null)
        {
            WheelTurned(turns);
            return;
        }

        float from = m_target ?? m_offset;
        Stop();
        m_target = Math.Clamp(from + turns * (PageSize > 0 ? PageSize : UnitsPerWheelTurn), 0, Range);
    }

    protected override void OnPressed(Vector3 point)
    {
        Stop();
        m_pressPoint = point;
        m_pressOffset = m_offset;
    }

    protected override void OnHeld(Vector3 point)
    {
        var way = (m_pressPoint - point) / World.Screen.WorldPerUnit;
        float wanted = m_pressOffset + (IsHorizontal ? way.X : -way.Y);
        float allowed = Math.Clamp(wanted, 0, Range);
        float next = allowed + (wanted - allowed) * 0.4f;
        float delta = World.Time.RealDelta;
        if (delta > 0)
            Velocity += ((next - m_offset) / delta - Velocity) * 0.4f;
        Offset = next;
    }

    protected override void OnReleased(Vector3 point, bool isOver)
    {
        bool isTap = isOver && !m_isDragged;
        // A tap that trembles is no push.
        if (!PointerRouter.Current.IsDragging)
            Velocity = 0;
        EndDrag();
        if (isTap)
            Tapped?.Invoke();
    }

    protected override void OnCancelled() => EndDrag();

    protected internal override void Tick()
    {
        KeepPlace(Along(Rect.Size));
        if (IsPressed || m_jump is { IsRunning: true })
            return;
        float delta = World.Time.RealDelta;
        float range = Range;
        if (m_offset < 0 || m_offset > range)
        {
            // Beyond an end, the way back counts for more than any push.
            Velocity = 0;
            m_target = Math.Clamp(m_offset, 0, range);
        }

        if (m_target is { } target)
        {
            float next = m_offset + (target - m_offset) * (1 - MathF.Exp(-PullBack * delta));
            bool hasArrived = Math.Abs(next - target) < 0.5f;
            Offset = hasArrived ? target : next;
            if (hasArrived)
                m_target = null;
        }
        else if (Velocity != 0)
        {
            Offset += Velocity * delta;
            Velocity *= MathF.Exp(-Friction * delta);
            if (Math.Abs(Velocity) < Rest)
                Velocity = 0;
        }
    }

    /// <summary>When the view gets longer or shorter, an end that was seen stays in sight, and otherwise the middle.</summary>
    private void KeepPlace(float length)
    {
        const float Near = 1;
        float change = m_length - length;
        if (change == 0)
            return;
        bool isAtEnd = m_offset > Near && m_offset >= Along(Content.Size) - m_length - Near;
        m_length = length;
        if (PageSize == 0 && m_offset > Near && !IsPressed && m_jump is not { IsRunning: true })
            JumpToOffset(isAtEnd ? Range : m_offset + change / 2);
    }

    private void EndDrag()
    {
        if (PageSize > 0)
        {
            // A quick drag turns the page, however short it was.
            float push = Math.Abs(Velocity) > PageSize * 0.6f ? Math.Sign(Velocity) * 0.5f : 0;
            float page = MathF.Round(m_offset / PageSize + push);
            float from = MathF.Round(m_pressOffset / PageSize);
            m_target = Math.Clamp(Math.Clamp(page, from - 1, from + 1) * PageSize, 0, Range);
            Velocity = 0;
        }

        if (!m_isDragged)
            return;
        m_isDragged = false;
        DragEnded?.Invoke();
    }

    private void Stop()
    {
        m_jump?.Cancel();
        m_target = null;
        Velocity = 0;
    }

    private float OffsetAt(float position) => Math.Clamp(IsHorizontal ? position : 1 - position, 0, 1) * Range;

    private float Along(Vector2 size) => IsHorizontal ? size.X : size.Y;
}
