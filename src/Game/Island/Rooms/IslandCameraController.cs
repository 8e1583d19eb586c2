using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>
/// The camera of a room. It leaves to one side and comes in from the other when the player walks on, and rises for a dream.
/// </summary>
public sealed class IslandCameraController : Component
{
    public Ease m_moveInEasing = Ease.OutQuart;
    public Ease m_moveOutEasing = Ease.InQuart;

    /// <summary>How far aside a room is left, to the right.</summary>
    public Vector3 m_moveOutEndOffset = new(0, 5, 3);

    public float m_moveInDuration = 1;
    public Vector3 m_moveUpEndOffset = new(0, 15, 0);
    public float m_moveUpDuration = 2.5f;

    /// <summary>A wide screen looks through a longer lens, so that it shows no more height than it needs.</summary>
    public bool m_adjustFov;

    public float m_wideAspect = 0.75f;
    public float m_wideFov = 18;
    public float m_narrowAspect = 0.5625f;
    public float m_narrowFov = 23;

    private Vector3 m_origPos;

    public void Reset()
    {
        Object.StopTweens();
        Transform.Position = m_origPos;
    }

    public void MoveFromCenterToRight(Action? onDone) => Leave(m_moveOutEndOffset, m_moveInDuration, onDone);

    public void MoveFromRightToCenter(Action? onDone) => Arrive(m_moveOutEndOffset, m_moveInDuration, onDone);

    public void MoveFromCenterToLeft(Action? onDone) => Leave(-m_moveOutEndOffset, m_moveInDuration, onDone);

    public void MoveFromLeftToCenter(Action? onDone) => Arrive(-m_moveOutEndOffset, m_moveInDuration, onDone);

    public void MoveFromCenterToUp(Action? onDone) => Leave(m_moveUpEndOffset, m_moveUpDuration, onDone);

    public void MoveFromUpToCenter(Action? onDone) => Arrive(m_moveUpEndOffset, m_moveUpDuration, onDone);

    public void MoveFromTo(Vector3 from, Vector3 to, Ease easing, float seconds, Action? onDone)
    {
        Transform.Position = from;
        Object.Move(to, seconds).SetEase(easing).OnComplete(onDone);
    }

    public void AdjustFov()
    {
        if (!m_adjustFov || Get<Camera>() is not { } camera)
            return;
        float aspect = World.Screen.Width / World.Screen.Height;
        float share = Math.Clamp((aspect - m_narrowAspect) / (m_wideAspect - m_narrowAspect), 0, 1);
        camera.FieldOfView = aspect < m_narrowAspect ? WidenFor(aspect) : float.Lerp(m_narrowFov, m_wideFov, share);
    }

    protected override void OnCreate() => m_origPos = Transform.Position;

    protected override void OnFirstRun() => AdjustFov();

    protected override void OnEnabled() => World.Screen.Resized += AdjustFov;

    protected override void OnDisabled() => World.Screen.Resized -= AdjustFov;

    /// <summary>A still narrower screen shows more height, so that nobody at the side is cut off.</summary>
    private float WidenFor(float aspect) =>
        2 * float.RadiansToDegrees(MathF.Atan(MathF.Tan(float.DegreesToRadians(m_narrowFov) / 2) * m_narrowAspect / aspect));

    private void Leave(Vector3 offset, float seconds, Action? onDone) =>
        MoveFromTo(m_origPos, m_origPos + offset, m_moveOutEasing, seconds, onDone);

    private void Arrive(Vector3 offset, float seconds, Action? onDone) =>
        MoveFromTo(m_origPos + offset, m_origPos, m_moveInEasing, seconds, onDone);
}
