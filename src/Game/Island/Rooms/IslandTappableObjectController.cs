using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>An object of the world that is a button: it sinks under the finger, and a drag is no tap.</summary>
public sealed class IslandTappableObjectController : Component
{
    private const float PressedScale = 0.9f;
    private const float ScaleSeconds = 0.1f;

    /// <summary>Share of the screen's width.</summary>
    private const float LongestWay = 0.05f;

    private Vector2 m_pressedAt;

    public bool Interactable { get; set; } = true;

    public bool ScaleOnTap { get; set; }

    public event Action? OnTapEvent;

    private Vector2 Pointer => World.Input.PointerPosition / new Vector2(World.Screen.Width, World.Screen.Height);

    protected override void OnCreate()
    {
        if (Object.GetBelow<TapTarget>(includeHidden: true) is not { } target)
            return;
        target.Pressed += OnPressed;
        target.Released += OnReleased;
    }

    private void OnPressed()
    {
        m_pressedAt = Pointer;
        if (ScaleOnTap)
            Object.ScaleTo(PressedScale, ScaleSeconds);
    }

    private void OnReleased(bool isOver)
    {
        if (ScaleOnTap)
            Object.ScaleTo(1, ScaleSeconds);
        if (isOver && Interactable && PopupManager.Instance is not { IsAnyPopupOpen: true } && !UIUtils.IsPointerOverUI
            && MathF.Abs(Pointer.X - m_pressedAt.X) < LongestWay)
        {
            OnTapEvent?.Invoke();
        }
    }
}
