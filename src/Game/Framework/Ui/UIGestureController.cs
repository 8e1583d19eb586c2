using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Tells taps, long taps and swipes apart that begin on its rectangle.</summary>
public sealed class UIGestureController : PointerTarget
{
    /// <summary>In pixels.</summary>
    public float m_minSwipeDistance = 10;

    /// <summary>In seconds.</summary>
    public float m_longTapThreshold = 1;

    public Action? m_onShortTap;

    /// <summary>Without one, a long tap is a short one.</summary>
    public Action? m_onLongTap;

    public Action? m_onSwipeLeft;
    public Action? m_onSwipeRight;
    public Action? m_onSwipeUp;
    public Action? m_onSwipeDown;

    private Vector2 m_dragStartMousePos;
    private DateTime m_dragStartTime;

    protected override void OnPressed(Vector3 point)
    {
        m_dragStartMousePos = World.Input.PointerPosition;
        m_dragStartTime = World.Time.UtcNow;
    }

    protected override void OnReleased(Vector3 point, bool isOver)
    {
        var way = World.Input.PointerPosition - m_dragStartMousePos;
        float across = Math.Abs(way.X), upright = Math.Abs(way.Y), least = m_minSwipeDistance;
        if (across > least && upright < least)
            (way.X < 0 ? m_onSwipeLeft : m_onSwipeRight)?.Invoke();
        else if (upright > least && across < least)
            (way.Y < 0 ? m_onSwipeDown : m_onSwipeUp)?.Invoke();
        else if (across > least && upright > least)
            Log.Info("Diagnal swipe not currently supported.");
        else if (across < least && upright < least)
            TellTap();
    }

    private void TellTap()
    {
        bool isLong = (World.Time.UtcNow - m_dragStartTime).TotalSeconds > m_longTapThreshold;
        (isLong && m_onLongTap != null ? m_onLongTap : m_onShortTap)?.Invoke();
    }
}
