using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>A finger that rests on the floor calls the hatchlings there.</summary>
public sealed class PointToGoLogic : Component
{
    private const float RayLength = 1000;

    private float m_pressStart = -1;
    private SceneObject? m_indicator;

    public float m_longPressTime = 0.5f;

    public bool IsPointing { get; private set; }

    public Vector3 PointToGo { get; private set; }

    protected override void Tick()
    {
        var input = World.Input;
        if (input.IsPressed && !UIUtils.IsPointerOverUI && !RoomTouch.IsTaken)
            m_pressStart = World.Time.Time;
        if (input.IsReleased || PopupManager.Instance is { IsAnyPopupOpen: true })
        {
            m_pressStart = -1;
            Show(false);
        }
        else if (input.IsHeld && m_pressStart >= 0 && World.Time.Time - m_pressStart > m_longPressTime)
        {
            Point();
        }
    }

    private void Point()
    {
        if (World.Bodies.Cast(Camera.Main.PointerRay, RayLength, RoomLayers.MaskOf(RoomLayers.Floor)) is not { } hit)
            return;
        PointToGo = hit.Point;
        Show(true);
        m_indicator!.Transform.Position = hit.Point;
    }

    private void Show(bool isPointing)
    {
        if (IsPointing == isPointing)
            return;
        IsPointing = isPointing;
        m_indicator ??= PointToGoMark.Template.Copy();
        m_indicator.Get<PointToGoMark>()!.Show(isPointing);
    }
}
