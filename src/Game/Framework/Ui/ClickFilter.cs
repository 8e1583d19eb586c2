using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Clicks on an object of the world that has a <see cref="TapTarget"/> on it or below; a drag is none.</summary>
public sealed class ClickFilter : Component
{
    public uint m_layerMask = uint.MaxValue;

    /// <summary>Seconds of game time that have to pass between two actions; every click counts as a click.</summary>
    public float m_coolDown = 1;

    public Action? m_onClick;
    public Action? m_onAction;

    private float m_lastTimeAction = float.MinValue;
    private Vector2 m_mouseDownPosition;
    private bool m_mouseDown;

    public bool IsMouseOverMe
    {
        get
        {
            for (var at = TapTarget.UnderPointer(m_layerMask)?.Object; at != null; at = at.Parent)
            {
                if (at == Object)
                    return true;
            }

            return false;
        }
    }

    public void OnClick()
    {
        m_onClick?.Invoke();
        if (World.Time.Time - m_lastTimeAction <= m_coolDown)
            return;
        m_lastTimeAction = World.Time.Time;
        m_onAction?.Invoke();
    }

    protected override void Tick()
    {
        var input = World.Input;
        if (input.IsPressed && !UIUtils.IsPointerOverUI && IsMouseOverMe)
        {
            m_mouseDownPosition = input.PointerPosition;
            m_mouseDown = true;
        }
        else if (input.IsReleased)
        {
            bool isClick = m_mouseDown && IsMouseOverMe
                && Vector2.Distance(input.PointerPosition, m_mouseDownPosition) < PointerRouter.Current.DragThreshold;
            m_mouseDown = false;
            if (isClick)
                OnClick();
        }
    }
}
